import React from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { activeOrderById, followActiveOrders } from '@/core/following/active-orders';
import { type Driver, followDriver, isOnMap } from '@/core/following/driver';
import { showsStatus } from '@/core/following/progress';
import { reportToAdvertising } from '@/core/following/purchase-report';
import { leaveKiosk } from '@/core/kiosk/session';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type Id, sameId } from '@/core/model/id';
import { type ActiveOrder, isOver, orderStatus } from '@/core/model/order';
import { type Site, siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import { refreshPromotions } from '@/core/session/promotions';
import { callSite } from '@/core/sites/reach';
import { removeActiveOrder, reviewActiveOrder, setShowMenu } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { CoinsEarned } from '@/features/loyalty/coins-earned';
import { openWherePossible } from '@/platform/links/open';
import { WebView } from '@/platform/web-view';
import { OnBack } from '@/ui/back';
import { Button } from '@/ui/button';
import { Failed, Waiting } from '@/ui/form';
import { column } from '@/ui/look';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { OrderReviewModal } from './review-sheet';
import { StatusCard } from './status-card';
import { StatusPage } from './status-page';

const connector = connect((state: AppState, { order }: SceneProps<'orderStatus'>) => ({
  stored: activeOrderById(state, order.portal_id),
  site: siteById(state.sites, order.site_id),
  company: state.company,
}));
type Props = ConnectedProps<typeof connector> & SceneProps<'orderStatus'>;

type State = {
  /** The last known state: the store may drop an order while its page is open. */
  order: ActiveOrder;
  /** The card is shown even without a status. */
  isDue: boolean;
  /** The first reply should have come by now. */
  isOverdue: boolean;
  driver?: Driver;
  showOrderReviewModal: boolean;
  reviewSubmitted: boolean;
};

const trackingPath = (order: ActiveOrder) => (showsStatus(order) && order.firebase_path) || undefined;

/** Follows one order from the kitchen to the door. */
class OrderConfirmedScreen extends React.Component<Props, State> {
  state: State = {
    order: this.props.order,
    isDue: false,
    isOverdue: false,
    driver: trackingPath(this.props.order) ? {} : undefined,
    showOrderReviewModal: false,
    reviewSubmitted: false,
  };
  private life = new Lifetime();

  static getDerivedStateFromProps = ({ stored }: Props) => (stored ? { order: stored } : null);

  componentDidMount() {
    const { order, modalMode } = this.props;
    const path = trackingPath(order);
    if (path)
      void followDriver(path, this.life, (news) => this.setState(({ driver }) => ({ driver: { ...driver, ...news } })));
    if (showsStatus(order)) {
      this.life.add(followActiveOrders({ every: 15_000, after: 0, onReply: this.onReply }));
      this.life.after(5000, () => this.setState({ isOverdue: true }));
    } else this.life.after(500, () => this.setState({ isDue: true }));
    if (!modalMode) return;
    reportToAdvertising(order);
    if (signedInId() !== null) void Promise.all([refreshCustomer(), refreshPromotions()]);
  }

  componentWillUnmount() {
    this.life.end();
    void refreshCustomer();
  }

  private onReply = (portalId: Id) => {
    if (sameId(portalId, this.props.order.portal_id)) this.setState({ isDue: true });
  };

  private leave = () => {
    const { order } = this.state;
    if (showsStatus(order) && isOver(orderStatus(order))) store.dispatch(removeActiveOrder(order.portal_id));
    if (!this.props.modalMode) this.props.close();
    else if (inKiosk()) leaveKiosk();
    else navigation.backToMenu();
    return true;
  };

  private returnToMenu = () => {
    this.leave();
    // The order may have begun in the account, with the menu closed.
    if (!inKiosk()) store.dispatch(setShowMenu(true));
  };

  private reviewed = () => {
    this.setState({ reviewSubmitted: true });
    store.dispatch(reviewActiveOrder(this.props.order.portal_id));
  };

  private renderContent(order: ActiveOrder) {
    const { company } = this.props;
    const { isDue, isOverdue, driver, reviewSubmitted } = this.state;
    // The store may have left the brand's list since. The page needs no more of it than the order itself holds.
    const site = this.props.site ?? ({ name: order.storeName, address: order.storeAddress } as Site);
    if (!isDue && !orderStatus(this.state.order)) return <NoStatusYet isOverdue={isOverdue} />;
    const { order_tracking_url: trackingUrl } = order;
    if (orderStatus(order) === 'DELIVERING' && trackingUrl) {
      return (
        <View style={styles.partner}>
          <WebView uri={trackingUrl} label="Delivery tracking" scrolls opensDialler />
          {/* Some partners' pages refuse to be shown inside another one. */}
          {Platform.OS === 'web' && (
            <View style={column}>
              <Button title="Open in a new tab" onPress={() => openWherePossible(trackingUrl)} />
            </View>
          )}
        </View>
      );
    }
    return (
      <StatusCard
        {...{ order, site, company, driver }}
        reviewSubmitted={reviewSubmitted || order.reviewed === true}
        leaveReview={() => this.setState({ showOrderReviewModal: true })}
        goBack={this.returnToMenu}
      />
    );
  }

  render() {
    const { site, company } = this.props;
    const { order: known, driver, showOrderReviewModal } = this.state;
    const order: ActiveOrder = showsStatus(known) ? known : { ...known, status: 'AWAITING' };
    const isComplete = orderStatus(order) === 'COMPLETED';
    return (
      <>
        <OnBack leave={this.leave} />
        <StatusPage
          title={`Order ${order.pos_id || ''}`}
          isComplete={isComplete}
          isMap={isOnMap(order, driver)}
          onLeave={this.leave}
          onCall={site?.phone ? () => callSite(site) : undefined}
        >
          {isComplete && (
            <View style={column}>
              <CoinsEarned points={order.points_earned} />
            </View>
          )}
          {this.renderContent(order)}
        </StatusPage>
        {showOrderReviewModal && company && (
          <OrderReviewModal
            company={company.id}
            order_id={order.portal_id}
            closeModal={() => this.setState({ showOrderReviewModal: false })}
            onSave={this.reviewed}
          />
        )}
        {/* After the sheet, so that Back leaves the whole page, even while a review is being sent. */}
        {showOrderReviewModal && <OnBack leave={this.leave} />}
      </>
    );
  }
}

/** Says that the order was placed when its status doesn't come: the customer might order again otherwise. */
const NoStatusYet = ({ isOverdue }: { isOverdue: boolean }) =>
  isOverdue ? (
    <Failed
      title="Your order has been placed"
      text="We can't get its status right now, and will keep trying. Please check your internet connection."
    />
  ) : (
    <Waiting
      colorKey="order_status,loader_color"
      style={themed('order_status,loader,container')}
      iconStyle={themed('order_status,loader,icon')}
    />
  );

export const OrderConfirmed = connector(OrderConfirmedScreen);

const styles = StyleSheet.create({ partner: { flexGrow: 1, minHeight: 400 } });
