import React from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ensureMenu } from '@/core/catalogue/menu';
import { selectedSite } from '@/core/catalogue/site';
import { Lifetime } from '@/core/lifetime/lifetime';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { notFetched } from '@/core/reorder/messages';
import { wasDelivered } from '@/core/reorder/order-texts';
import { cartWith, type Summary, summaryOf } from '@/core/reorder/summary';
import { filterOrderItems } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { isTruthy, themed } from '@/core/theme';
import { Button } from '@/ui/button';
import { colours, column, space } from '@/ui/look';
import { type HeaderThemes, Heading } from '@/ui/page';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { homeBarHeight } from '@/ui/screen-edges';
import { MessageModal } from '@/ui/sheet';
import { Receipt } from './receipt';
import { ReorderCompleteModal } from './reorder-complete-modal';
import { ReorderSummary } from './reorder-summary';

const connector = connect(({ menu }: AppState) => ({ menu }));

type Props = ConnectedProps<typeof connector> & SceneProps<'orderHistoryItem'>;

type State = { summary?: Summary; validating: boolean; reorderComplete: boolean; lacksMenu: boolean };

/** Milliseconds for which the button is busy: the second tap of a double tap doesn't take the next step. */
const stepTime = 300;

const nothing: Summary = { groups: [], warnings: [], lines: [], deals: [] };

function placeNow() {
  const site = selectedSite();
  return site && { ...store.getState(), site };
}

function openCheckout() {
  navigation.popTo('auth');
  navigation.open('checkout');
}

/** A past order's receipt, and its way back into the cart. */
class OrderHistoryItemScreen extends React.Component<Props, State> {
  state: State = { validating: false, reorderComplete: false, lacksMenu: false };
  private life = new Lifetime();

  componentWillUnmount() {
    this.life.end();
  }

  private validateReorder = async () => {
    this.setState({ validating: true });
    if (!(await ensureMenu())) return this.setState({ validating: false, lacksMenu: true });
    this.life.after(stepTime, () => {
      const place = placeNow();
      this.setState({ summary: place ? summaryOf(this.props.order, place) : nothing, validating: false });
    });
  };

  private confirmReorder = () => {
    const { summary, validating, reorderComplete } = this.state;
    const place = placeNow();
    if (!summary || !place || validating || reorderComplete) return;
    this.setState({ validating: true });
    store.dispatch(filterOrderItems(cartWith(place.orderItems, summary, place)));
    this.life.after(stepTime, () => this.setState({ validating: false, reorderComplete: true }));
  };

  render() {
    const { order, menu, close } = this.props;
    const { summary, validating, reorderComplete, lacksMenu } = this.state;
    const showReorder = isTruthy('order_history,enable_reorder');
    const isEmpty = summary?.lines.length === 0;
    const uberID = (wasDelivered(order) && order.uber_order_id) || undefined;
    return (
      <View style={themed(['container_bg', 'order_history_item,container'], styles.screen)}>
        <Heading title={summary ? 'Reorder Summary' : `Order #${order.id}`} themes={headerThemes} onBack={close} />
        <ScrollView key={summary ? 'summary' : 'receipt'} contentContainerStyle={styles.content}>
          {summary ? <ReorderSummary summary={summary} /> : <Receipt entry={order} menu={menu} />}
        </ScrollView>
        {(showReorder || uberID) && (
          <View style={themed(['product_modal,button,container', 'order_history_item,button_container'], styles.bar)}>
            {showReorder && (
              <Button
                parent="signup_modal"
                title={summary ? (isEmpty ? 'There are no valid items' : 'Add to cart') : 'Reorder'}
                disabled={isEmpty}
                loading={validating}
                style={themed('personal_details,cancel_button,container')}
                onPress={summary ? this.confirmReorder : this.validateReorder}
              />
            )}
            {uberID && (
              <Button
                type={showReorder ? 'secondary' : 'primary'}
                parent="signup_modal"
                title="Get Help"
                onPress={() => navigation.open('uberSupport', { uberID })}
              />
            )}
          </View>
        )}
        {lacksMenu && <MessageModal {...notFetched} onClose={() => this.setState({ lacksMenu: false })} />}
        {reorderComplete && <ReorderCompleteModal openCheckout={openCheckout} />}
      </View>
    );
  }
}

export const OrderHistoryItem = connector(OrderHistoryItemScreen);

const headerThemes: HeaderThemes = {
  title: 'order_history_item,title_text',
  backHolder: 'product_modal,close_button,container',
  back: 'product_modal,close_button,image,container',
  backPicture: 'product_modal,close_button,image,image',
};

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.ground },
  content: { ...column, paddingHorizontal: space.large, paddingBottom: 40 },
  bar: { ...column, gap: space.small, paddingTop: space.medium, paddingBottom: 20 + homeBarHeight },
});
