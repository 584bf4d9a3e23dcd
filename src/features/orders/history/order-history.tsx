import React from 'react';
import { StyleSheet, View } from 'react-native';
import { ensureMenu } from '@/core/catalogue/menu';
import { refreshOrderHistory } from '@/core/following/order-history';
import { Lifetime } from '@/core/lifetime/lifetime';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { OrderHistoryEntry } from '@/core/model/order';
import type { SceneProps } from '@/core/navigation/scenes';
import { QuickReorder, type Reorder } from '@/core/reorder/quick-reorder';
import { setQuickReordering } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { isTruthy, themed } from '@/core/theme';
import { OnBack } from '@/ui/back';
import { Busy, Waiting } from '@/ui/form';
import { colours } from '@/ui/look';
import { followScroll, type HeaderThemes, PageHeader } from '@/ui/page';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { StatusBarLook } from '@/ui/status-bar';
import { NoOrders } from './no-orders';
import { OrderList } from './order-list';
import { ReorderSheets } from './reorder-sheets';

const connector = connect(({ orderHistory }: AppState) => ({ orders: orderHistory }));

type Props = ConnectedProps<typeof connector> & SceneProps<'orderHistory'>;

type State = { loading: boolean; quickReordering: boolean; reorder: Reorder };

/** The customer's past orders, each of which may be ordered again with one tap. */
class OrderHistoryScreen extends React.Component<Props, State> {
  private life = new Lifetime();
  private quick = new QuickReorder(this.life);
  private scroll = followScroll();

  state: State = {
    loading: true,
    quickReordering: store.getState().quickReordering || isTruthy('order_history,enable_quick_reordering'),
    reorder: this.quick.state.get(),
  };

  async componentDidMount() {
    this.life.add(this.quick.state.subscribe(() => this.setState({ reorder: this.quick.state.get() })));
    // Receipts look up in it which options the theme hides.
    void ensureMenu();
    await withRequestTimeout(refreshOrderHistory(['READY']));
    this.setState({ loading: false });
  }

  componentWillUnmount() {
    this.life.end();
  }

  private switchMode = (quickReordering: boolean) => {
    store.dispatch(setQuickReordering(quickReordering));
    this.setState({ quickReordering });
  };

  private reorder = (entry: OrderHistoryEntry) => void this.quick.start(entry);

  render() {
    const { orders, close } = this.props;
    const { loading, quickReordering, reorder } = this.state;
    const underWay = 'entry' in reorder ? reorder.entry : undefined;
    return (
      <View style={themed('container_bg', styles.screen)}>
        <StatusBarLook of="order_history" />
        <PageHeader
          title="My orders"
          barTitle="Orders"
          of="order_history"
          themes={headerThemes}
          scroll={this.scroll}
          onBack={close}
        />
        {loading ? (
          <Waiting colorKey="order_history,loading_color" />
        ) : orders.length === 0 ? (
          <NoOrders />
        ) : (
          <OrderList
            orders={orders}
            isQuick={quickReordering}
            busyId={underWay?.id}
            onSwitch={this.switchMode}
            onReorder={this.reorder}
            scrolling={this.scroll.scrolling}
          />
        )}
        {underWay && <Busy />}
        {/* Whoever left now wouldn't hear that their order has failed. */}
        {reorder.at === 'placing' && <OnBack leave={() => false} />}
        <ReorderSheets reorder={reorder} onConfirm={this.quick.confirm} onDismiss={this.quick.dismiss} />
      </View>
    );
  }
}

export const OrderHistory = connector(OrderHistoryScreen);

const headerThemes: HeaderThemes = {
  header: 'order_history,border',
  title: ['account_page,title_text', 'order_history,title_text'],
  backHolder: 'rewards_hub,back_button,container',
  back: 'rewards_hub,back_button,image,container',
  backPicture: ['rewards_hub,back_button,image,image', 'order_history,back_button,image'],
};

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colours.ground } });
