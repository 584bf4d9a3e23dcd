/*
 * Leads a past order from its receipt to a summary of what can be had again, and on to a sheet
 * that opens checkout. Whether a summary is set decides which step is shown and what the main
 * button does. Both steps wait for their data first, and share the busy flag and the message for a
 * failed fetch. The cart is written in the second step alone, from a summary made at that moment.
 */
import React from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ensureMenu } from '@/core/catalogue/menu';
import { selectedSite } from '@/core/catalogue/site';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { OrderHistoryEntry } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { notFetched } from '@/core/reorder/messages';
import { wasDelivered } from '@/core/reorder/order-texts';
import { type Summary, summaryOf } from '@/core/reorder/summary';
import { readyToAdd } from '@/core/setup/order-session';
import { filterOrderItems } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { isTruthy, themed } from '@/core/theme';
import { serverClock } from '@/core/time/server-clock';
import { siteTime } from '@/core/time/site-time';
import { Button } from '@/ui/button';
import { colours, column, space } from '@/ui/look';
import { type HeaderThemes, Heading } from '@/ui/page';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { homeBarHeight } from '@/ui/screen-edges';
import { MessageModal } from '@/ui/sheet';
import { Receipt } from './receipt';
import { ReorderCompleteModal } from './reorder-complete-modal';
import { ReorderSummary } from './reorder-summary';

/**
 * Only the menu is followed, for the receipt. A summary is a snapshot of the store and doesn't
 * change with it.
 */
const connector = connect(({ menu }: AppState) => ({ menu }));

type Props = ConnectedProps<typeof connector> & SceneProps<'orderHistoryItem'>;

/**
 * No summary means that the receipt is showing. Closing the lacksMenu message leaves the page at
 * the same step, so the customer can try again.
 */
type State = { summary?: Summary; validating: boolean; reorderComplete: boolean; lacksMenu: boolean };

/** Milliseconds for which the button is busy: the second tap of a double tap doesn't take the next step. */
const stepTime = 300;

/**
 * Used when no site is selected: isEmpty disables the button and ends confirmReorder before it
 * reaches the cart.
 */
const nothing: Summary = { store: '', groups: [], warnings: [], isEmpty: true, cart: [] };

function summaryNow(order: OrderHistoryEntry) {
  const site = selectedSite();
  if (!site) return nothing;
  const state = store.getState();
  const { orderType } = state.customerOrderOptions;
  // The time is the server's, put into the site's timezone, so a wrong clock or another timezone
  // on the device doesn't matter. The named values follow the spread, so they win over fields of
  // the same name in the state.
  return summaryOf(order, { ...state, site, orderType, now: siteTime(serverClock.now(), site.timezone) });
}

/**
 * The order matters: going back to the menu after opening checkout would leave checkout again.
 */
function openCheckout() {
  navigation.backToMenu();
  navigation.open('checkout');
}

/** A past order's receipt, and its way back into the cart. */
class OrderHistoryItemScreen extends React.Component<Props, State> {
  /**
   * A page opened with reorder set begins at the summary and skips the receipt and
   * validateReorder.
   */
  state: State = {
    summary: this.props.reorder ? summaryNow(this.props.order) : undefined,
    validating: false,
    reorderComplete: false,
    lacksMenu: false,
  };
  /**
   * Holds the delayed steps. It ends with the page, so that no delay sets state after the unmount.
   */
  private life = new Lifetime();

  componentWillUnmount() {
    this.life.end();
  }

  /**
   * The button is busy during the fetch and for stepTime after it, but is freed at once if the
   * fetch fails. The summary and the end of the busy time are set together, so 'Add to cart' can't
   * be pressed before it is shown.
   */
  private validateReorder = async () => {
    this.setState({ validating: true });
    if (!(await ensureMenu())) return this.setState({ validating: false, lacksMenu: true });
    this.life.after(stepTime, () => this.setState({ summary: summaryNow(this.props.order), validating: false }));
  };

  private confirmReorder = async () => {
    const { validating, reorderComplete } = this.state;
    // Stops a press that comes while the items are being added or after they have been, which
    // would add them again.
    if (validating || reorderComplete) return;
    this.setState({ validating: true });
    if (!(await readyToAdd())) return this.setState({ validating: false, lacksMenu: true });
    // The menu may have changed since the summary was shown.
    const summary = summaryNow(this.props.order);
    // If nothing is left, the button is freed from its busy state but disabled by the new summary,
    // and the cart stays as it was. Otherwise it stays busy until the sheet appears.
    this.setState({ summary, validating: !summary.isEmpty });
    if (summary.isEmpty) return;
    store.dispatch(filterOrderItems(summary.cart));
    this.life.after(stepTime, () => this.setState({ validating: false, reorderComplete: true }));
  };

  render() {
    const { order, reorder, menu, close } = this.props;
    const { summary, validating, reorderComplete, lacksMenu } = this.state;
    // A page opened for a reorder has the button even where the theme turns reordering off.
    const showReorder = reorder || isTruthy('order_history,enable_reorder');
    // Leaves either a usable id or undefined, never false or an empty text, so the checks below
    // can test it directly.
    const uberID = (wasDelivered(order) && order.uber_order_id) || undefined;
    // The scroll view has another key in each step, so the summary starts at its top and not where
    // the receipt was scrolled to.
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
                title={summary ? (summary.isEmpty ? 'There are no valid items' : 'Add to cart') : 'Reorder'}
                disabled={summary?.isEmpty}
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

/**
 * The bar's lower padding grows with the home bar: a height of 34 gives 54.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.ground },
  content: { ...column, paddingHorizontal: space.large, paddingBottom: 40 },
  bar: { ...column, gap: space.small, paddingTop: space.medium, paddingBottom: 20 + homeBarHeight },
});
