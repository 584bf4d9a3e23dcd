/*
 * Shows the rows of an order in a sheet that works in two ways. Without an order it takes the last
 * one from the history, lets rows be ticked and puts them into the cart. With an order the ticks
 * are fixed, and the button only closes the sheet with the result 'reorder'. The rows are worked
 * out once, and ticks are kept as references to them.
 */
import React from 'react';
import { StyleSheet } from 'react-native';
import { selectedSite } from '@/core/catalogue/site';
import { readAmount } from '@/core/model/money';
import { siteById } from '@/core/model/site';
import type { SceneProps } from '@/core/navigation/scenes';
import { type LastOrderRow, lastOrder, linesOfRows, rowsOf } from '@/core/reorder/last-order';
import { filterOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { column, space } from '@/ui/look';
import { ModalCloseButton, Sheet, type SheetHandle } from '@/ui/sheet';
import { ItemRow } from './item-row';

type Props = SceneProps<'lastOrderModal'>;

/** The ticked rows are in the order in which they were ticked. */
type State = { ticked: LastOrderRow[]; addingProduct: boolean };

/**
 * A given order is matched with its own site, the last order with the selected one. Without a site
 * there are no rows, so nothing is ticked and the button is disabled.
 */
function firstRows({ order }: Props) {
  const { menu, orderHistory, sites } = store.getState();
  const site = order ? siteById(sites, order.site_id) : selectedSite();
  return site ? rowsOf(order ?? lastOrder(orderHistory), { menu, site }) : [];
}

/**
 * For display only. Sorting works in place, so render sorts a copy and this.rows keeps the order
 * that the keys are taken from.
 */
const byProduct = (a: LastOrderRow, b: LastOrderRow) => readAmount(a.item.product_id) - readAmount(b.item.product_id);

/** The items of the last order, to put into the cart; or those of an order that is about to be repeated. */
export class LastOrderModal extends React.Component<Props, State> {
  /**
   * Must stand above state, which reads it. Ticks are compared by identity, so working the rows
   * out again would lose them.
   */
  private rows = firstRows(this.props);
  private sheet = React.createRef<SheetHandle>();

  state: State = { ticked: this.rows.filter(({ isBlocked }) => !isBlocked), addingProduct: false };

  private toggleItemSelect(row: LastOrderRow) {
    // A row ticked again goes to the end: A, B, C becomes A, C and then A, C, B.
    this.setState(({ ticked }) => ({
      ticked: ticked.includes(row) ? ticked.filter((each) => each !== row) : [...ticked, row],
    }));
  }

  private onAdd = () => {
    const { menu, orderItems } = store.getState();
    const site = selectedSite();
    // Goes on only while the sheet is there and not closing, so that a press during the closing
    // doesn't add the rows again.
    if (!site || this.sheet.current?.closing !== false) return;
    this.sheet.current.close();
    this.setState({ addingProduct: true });
    // The action is given the whole list, with the new lines after those already in the cart.
    store.dispatch(filterOrderItems([...orderItems, ...linesOfRows(this.state.ticked, { menu, site })]));
  };

  private reorder = () => this.sheet.current?.close(() => this.props.close('reorder'));

  render() {
    const { order, close } = this.props;
    const { ticked, addingProduct } = this.state;
    return (
      <Sheet ref={this.sheet} onClosed={close}>
        <Sheet.Title>{order ? 'Reorder' : 'Your Last Order'}</Sheet.Title>
        <Sheet.Body contentContainerStyle={styles.rows}>
          {this.rows.length === 0 && (
            <Sheet.Message>Nothing from this order can be added here. Please choose from the menu.</Sheet.Message>
          )}
          {[...this.rows].sort(byProduct).map((row) => (
            <ItemRow
              key={this.rows.indexOf(row)}
              row={row}
              isTicked={ticked.includes(row)}
              onPress={order || row.isBlocked ? undefined : () => this.toggleItemSelect(row)}
            />
          ))}
        </Sheet.Body>
        <Sheet.Action
          parent="product_modal"
          title={order ? 'Reorder' : 'Add to Order'}
          disabled={ticked.length === 0}
          loading={addingProduct}
          onPress={order ? this.reorder : this.onAdd}
        />
        <ModalCloseButton onPress={() => this.sheet.current?.close()} style={styles.cross} />
      </Sheet>
    );
  }
}

const styles = StyleSheet.create({
  rows: { ...column, paddingTop: space.large, paddingHorizontal: space.wide },
  cross: { top: 20, left: 'auto', right: 18 },
});
