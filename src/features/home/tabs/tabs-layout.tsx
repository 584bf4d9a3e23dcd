import React from 'react';
import { StyleSheet, View } from 'react-native';
import { followActiveOrders } from '@/core/following/active-orders';
import { followPastOrders } from '@/core/following/order-history';
import { Lifetime } from '@/core/lifetime/lifetime';
import { setShowMenu } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { isTruthy } from '@/core/theme';
import { AccountPage } from '@/features/account/page/account-page';
import { DynamicHome } from '@/features/home/dynamic-home/dynamic-home';
import { HomeTab } from '@/features/home/home-tab/home-tab';
import { ClubTab, RewardsHub } from '@/features/home/loyalty-pages';
import { StartPrompts } from '@/features/home/start-prompts';
import { OrderBanner } from '@/features/menu/menu-screen/order-banner';
import { useCurrentOrder } from '@/features/orders/current-order';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { isNotchedPhone } from '@/ui/screen-edges';
import { HomeTabBar } from './home-tab-bar';
import { MoveTab } from './move-tab';
import { OrderTab } from './order-tab';
import { TabPage } from './tab-page';
import { type TabRoute, tabRoutes } from './tab-routes';

const connector = connect(
  (state: AppState) => ({
    isSettled: state.userSelectedLocalStore,
    wantsMenu: state.showMenu,
  }),
  { setShowMenu },
);

type Props = ConnectedProps<typeof connector>;

type State = {
  selected: number;
  /** The order tab was opened; before a site is settled, it isn't made otherwise. */
  needsOrderTab: boolean;
};

/** The places that `startOrder` and `routeToRewards` lead to, whatever the theme has put there. */
const orderPosition = 1;
const rewardsPosition = 2;

/** The home as a row of tabs, and what lies over all of them. */
class TabsLayoutScreen extends React.Component<Props, State> {
  state: State = {
    selected: 0,
    needsOrderTab: false,
  };
  private life = new Lifetime();

  componentDidMount() {
    this.life.add(followActiveOrders());
    this.life.add(followPastOrders());
    this.followShowMenu();
  }

  componentDidUpdate() {
    this.followShowMenu();
  }

  componentWillUnmount() {
    this.life.end();
  }

  /** Screens that can't reach the tabs ask for the menu through the store. */
  private followShowMenu() {
    if (!this.props.wantsMenu) return;
    this.props.setShowMenu(false);
    this.select(tabRoutes().findIndex(({ key }) => key === 'product_type'));
  }

  private select = (position: number) => {
    const route = tabRoutes()[position];
    if (!route) return;
    this.setState(({ needsOrderTab }) => ({
      selected: position,
      needsOrderTab: needsOrderTab || route.key === 'product_type',
    }));
  };

  private startOrder = () => this.select(orderPosition);
  private routeToRewards = () => this.select(rewardsPosition);

  private renderScene({ key }: TabRoute, isSelected: boolean) {
    const { startOrder } = this;
    switch (key) {
      case 'home':
        return <HomeTab />;
      case 'home_new':
        return <DynamicHome routeToOrder={startOrder} routeToRewards={this.routeToRewards} />;
      case 'product_type':
        return <OrderTab isActive={isSelected} />;
      case 'club':
        return <ClubTab />;
      case 'rewards':
        return <RewardsHub startOrder={startOrder} />;
      case 'move':
        return <MoveTab />;
      case 'account':
        return <AccountPage startOrder={startOrder} />;
      default:
        return null;
    }
  }

  render() {
    const { selected, needsOrderTab } = this.state;
    const { isSettled } = this.props;
    const routes = tabRoutes();
    return (
      <View style={styles.home}>
        <View style={styles.pages}>
          {routes.map((route, position) => {
            const isMadeLater = route.key === 'product_type' && !isSettled && !needsOrderTab;
            return (
              !isMadeLater && (
                <TabPage key={position} isSelected={position === selected} isFirst={position === 0}>
                  {this.renderScene(route, position === selected)}
                </TabPage>
              )
            );
          })}
        </View>
        <HomeTabBar routes={routes} selected={selected} onSelect={this.select} />

        <StartPrompts isTabbed />
        <Banner />
      </View>
    );
  }
}

function Banner() {
  const order = useCurrentOrder();
  return isTruthy('order_status,show_on_all_tabs') && order && <OrderBanner order={order} style={styles.banner} />;
}

export const TabsLayout = connector(TabsLayoutScreen);

const styles = StyleSheet.create({
  home: { flex: 1 },
  pages: { flex: 1 },
  banner: {
    position: 'absolute',
    right: 0,
    // Above the tabs.
    bottom: isNotchedPhone ? 190 : 170,
  },
});
