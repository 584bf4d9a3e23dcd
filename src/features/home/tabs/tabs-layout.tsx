import React from 'react';
import { StyleSheet, View } from 'react-native';
import { type ConnectedProps, connect } from 'react-redux';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { SiteAlert } from '@/core/model/company';
import { followActiveOrders } from '@/core/session/active-orders';
import { hideLoader } from '@/core/session/loader';
import { followPastOrders } from '@/core/session/order-history';
import { setShowMenu } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { isTruthy } from '@/core/theme';
import { DynamicHome } from '@/features/home/dynamic-home/dynamic-home';
import { HomeTab } from '@/features/home/home-tab/home-tab';
import { places } from '@/features/home/places';
import { StartPrompts } from '@/features/home/start-prompts';
import { AfterSignIn } from '@/features/menu/after-sign-in/after-sign-in';
import type { SignInStep } from '@/features/menu/after-sign-in/steps';
import { OrderBanner } from '@/features/menu/menu-screen/order-banner';
import { places as menuPlaces } from '@/features/menu/menu-screen/places';
import { isNotchedPhone } from '@/ui/screen-edges';
import { followedOrder } from './followed-order';
import { HomeTabBar } from './home-tab-bar';
import { MoveTab } from './move-tab';
import { OrderTab, showsMenu } from './order-tab';
import { TabPage } from './tab-page';
import { type TabRoute, tabRoutes } from './tab-routes';

const connector = connect(
  (state: AppState) => ({
    company: state.company,
    selectedStore: state.selectedStore,
    isSettled: state.userSelectedLocalStore,
    hasMenu: showsMenu(state),
    wantsMenu: state.showMenu,
    activeOrders: state.activeOrders,
  }),
  { setShowMenu },
);

export type TabsLayoutProps = {
  alerts: SiteAlert[];
  /** Where the push message leads that opened the app, and the JSON text of its targets. */
  route: string | null;
  props: string | null;
};

type Props = ConnectedProps<typeof connector> & TabsLayoutProps;

type State = {
  selected: number;
  /** The order tab was opened once; before a site is settled, nothing of it is made ahead. */
  sawOrderTab: boolean;
  signIn: { firstStep?: SignInStep } | null;
  showStravaModal: boolean;
  showLastOrderModal: boolean;
};

const nothing = () => {};

/** The places that `startOrder` and `routeToRewards` lead to, whatever the theme has put there. */
const orderPosition = 1;
const rewardsPosition = 2;

/** The home as a row of tabs, and what lies over all of them. */
class TabsLayoutScreen extends React.Component<Props, State> {
  state: State = {
    selected: 0,
    sawOrderTab: false,
    signIn: null,
    showStravaModal: false,
    showLastOrderModal: false,
  };
  private life = new Lifetime();

  componentDidMount() {
    this.life.add(followActiveOrders());
    this.life.add(followPastOrders());
    this.uncover();
    this.followShowMenu();
  }

  componentDidUpdate(before: Props) {
    if (this.props.selectedStore !== before.selectedStore) this.uncover();
    this.followShowMenu();
  }

  componentWillUnmount() {
    this.life.end();
  }

  /** Whoever chose the site may have covered the app until the menu has taken it: without a menu, nobody else does. */
  private uncover() {
    const { hasMenu } = this.props;
    if (!hasMenu || !this.hasOrderPage()) hideLoader();
  }

  /** The menu follows a message's route, so that has it made as well. */
  private hasOrderPage = () =>
    tabRoutes().some(({ key }) => key === 'product_type') &&
    (this.props.isSettled || this.state.sawOrderTab || Boolean(this.props.route));

  /** Screens that can't reach the tabs ask for the menu through the store. */
  private followShowMenu() {
    if (!this.props.wantsMenu) return;
    this.props.setShowMenu(false);
    this.select(tabRoutes().findIndex(({ key }) => key === 'product_type'));
  }

  private select = (position: number) => {
    const route = tabRoutes()[position];
    if (!route) return;
    this.setState(({ sawOrderTab }) => ({
      selected: position,
      sawOrderTab: sawOrderTab || route.key === 'product_type',
    }));
  };

  private startOrder = () => this.select(orderPosition);
  private routeToRewards = () => this.select(rewardsPosition);

  private showSignUpModal = () => this.setState({ signIn: {} });
  private showVerifyMobileModal = () => this.setState({ signIn: { firstStep: 'verification' } });
  private closeSignIn = () => this.setState({ signIn: null });

  private renderScene({ key }: TabRoute) {
    const { ClubTab, RewardsHub, AccountModal } = places;
    const { startOrder, showSignUpModal } = this;
    const { alerts, route, props } = this.props;
    switch (key) {
      case 'home':
        return <HomeTab />;
      case 'home_new':
        return <DynamicHome routeToOrder={startOrder} routeToRewards={this.routeToRewards} />;
      case 'product_type':
        return (
          <OrderTab
            alerts={alerts}
            route={route}
            props={props}
            showLastOrderModal={() => this.setState({ showLastOrderModal: true })}
            isActive={this.state.selected === orderPosition}
          />
        );
      case 'club':
        return (
          ClubTab && (
            <ClubTab
              startOrder={startOrder}
              showStravaModal={() => this.setState({ showStravaModal: true })}
              showSignUpModal={showSignUpModal}
            />
          )
        );
      case 'rewards':
        return (
          RewardsHub && (
            <RewardsHub
              drawerMode
              focused
              startOrder={startOrder}
              closeScreen={nothing}
              showSiteList={nothing}
              hideSiteList={nothing}
              showSignUpModal={showSignUpModal}
            />
          )
        );
      case 'move':
        return <MoveTab />;
      case 'account':
        return (
          AccountModal && (
            <AccountModal
              showAccount
              lockDrag={false}
              initialPosition={accountPosition}
              onClose={nothing}
              startOrder={startOrder}
            />
          )
        );
      default:
        return null;
    }
  }

  render() {
    const { selected, signIn, showStravaModal, showLastOrderModal } = this.state;
    const { alerts, activeOrders, company } = this.props;
    const { StravaModal, LastOrderModal } = places;
    const { DealModal } = menuPlaces;
    const routes = tabRoutes();
    const order = isTruthy('order_status,show_on_all_tabs') && followedOrder(activeOrders, Date.now());
    return (
      <View style={styles.home}>
        <View style={styles.pages}>
          {routes.map((route, position) => {
            const isMadeLater = route.key === 'product_type' && !this.hasOrderPage();
            return (
              !isMadeLater && (
                <TabPage key={position} isSelected={position === selected} isFirst={position === 0}>
                  {this.renderScene(route)}
                </TabPage>
              )
            );
          })}
        </View>
        <HomeTabBar routes={routes} selected={selected} onSelect={this.select} />

        {signIn && <AfterSignIn {...signIn} absentCounts onArrived={this.closeSignIn} onClosed={this.closeSignIn} />}
        <StartPrompts isTabbed alerts={alerts} />
        {StravaModal && showStravaModal && <StravaModal closeModal={() => this.setState({ showStravaModal: false })} />}
        {LastOrderModal && showLastOrderModal && (
          <LastOrderModal closeModal={() => this.setState({ showLastOrderModal: false })} />
        )}
        {order && <OrderBanner order={order} company={company} style={styles.banner} />}
        {DealModal && (
          <DealModal showSignUpModal={this.showSignUpModal} showVerifyMobileModal={this.showVerifyMobileModal} />
        )}
      </View>
    );
  }
}

export const TabsLayout = connector(TabsLayoutScreen);

const accountPosition = { x: 20, y: 0 };

const styles = StyleSheet.create({
  home: { flex: 1 },
  pages: { flex: 1 },
  banner: {
    position: 'absolute',
    right: 0,
    // Above the tabs.
    bottom: isNotchedPhone ? 190 : 170,
    boxShadow: '0 2px 10px rgba(0,0,0,0.15)',
  },
});
