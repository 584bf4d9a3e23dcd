import React from 'react';
import { StyleSheet, View } from 'react-native';
import { type ConnectedProps, connect } from 'react-redux';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { SiteAlert } from '@/core/model/company';
import { type Customer, customerId } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { navigation } from '@/core/navigation';
import { followActiveOrders } from '@/core/session/active-orders';
import { followPastOrders } from '@/core/session/order-history';
import { enterOrderSession } from '@/core/session/order-session';
import { type OrderSetup, saveOrderSetup } from '@/core/session/order-setup';
import { serverClock } from '@/core/session/server-clock';
import { selectSite } from '@/core/session/site';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { isTruthy } from '@/core/theme';
import { places } from '@/features/home/places';
import { StartPrompts } from '@/features/home/start-prompts';
import { AfterSignIn } from '@/features/menu/after-sign-in/after-sign-in';
import { type SignInStep, type SignUpPromptReason, stepAfter } from '@/features/menu/after-sign-in/steps';
import { places as menuPlaces } from '@/features/menu/menu-screen/places';
import { TutorialOverlay } from '@/features/menu/tutorial/tutorial-overlay';
import { analytics } from '@/platform/analytics';
import { dynamicText } from './greeting';
import { Pager } from './pager';
import { payInStore } from './pay-in-store';
import { WelcomePage } from './welcome-page';

const connector = connect(({ user, company, activeOrders, orderHistory }: AppState) => ({
  user,
  company,
  order: activeOrders[0],
  hasOrdered: orderHistory.length > 0,
}));

export type WelcomeProps = {
  alerts: SiteAlert[];
  /** Opens the menu's sheet. */
  navigateToMenu: () => void;
};

type Props = ConnectedProps<typeof connector> & WelcomeProps;

type State = {
  /** The customer signed in while the screen was up. */
  isNew: boolean;
  showRewardsHub: boolean;
  /** The rewards show their list of sites. */
  showSiteList: boolean;
  showAccountModal: boolean;
  /** A new order begins: how and where is asked first. */
  showOrderTypeModal: boolean;
  signIn: { reason?: SignUpPromptReason; firstStep?: SignInStep } | null;
};

const hasCoins = (customer: Customer) => readAmount(customer.loyalty_points) > 0;

/** The classic home: it greets the customer and leads to the menu, which lies over it as a sheet. */
class WelcomeScreen extends React.Component<Props, State> {
  state: State = {
    isNew: false,
    showRewardsHub: false,
    showSiteList: false,
    showAccountModal: false,
    showOrderTypeModal: false,
    signIn: null,
  };
  private life = new Lifetime();
  /** Drawn once, so that the screen keeps to one wording. */
  private useAltDynamicText = Math.floor(Math.random() * 11) > 5;

  componentDidMount() {
    this.life.add(followActiveOrders());
    this.life.add(followPastOrders());
    analytics.setUserProperty('location_id', String(store.getState().selectedStore));
  }

  componentDidUpdate({ user: before }: Props) {
    const { user, order } = this.props;
    if (!sameId(customerId(before), customerId(user))) this.setState({ isNew: Boolean(user) });
    if (order && this.state.isNew) this.setState({ isNew: false });
  }

  componentWillUnmount() {
    this.life.end();
  }

  private openMenu = () => {
    if (enterOrderSession() && menuPlaces.OrderTypeModal) this.setState({ showOrderTypeModal: true });
    else this.props.navigateToMenu();
  };

  /** For screens beside or over this one: back to the welcome, and on to the menu. */
  private startOrder = () => {
    this.setState({ showRewardsHub: false });
    this.life.after(300, this.openMenu);
  };

  private openReorder = () => {
    this.setState({ showOrderTypeModal: false });
    navigation.open('orderHistory', { company: this.props.company });
  };

  private saveOrderType = (setup: OrderSetup) => {
    this.setState({ showOrderTypeModal: false });
    void saveOrderSetup(setup);
    this.props.navigateToMenu();
  };

  private promptSignUp = (reason: SignUpPromptReason) =>
    navigation.open('promptSignUp', {
      signUpPromptedBy: reason,
      openSignUp: () => this.setState({ signIn: { reason } }),
    });

  private pressRewards = () => {
    const { user } = this.props;
    if (user) this.openRewards(user);
    else this.promptSignUp('REWARDSBALANCE');
  };

  private openRewards(customer: Customer) {
    if (hasCoins(customer)) this.setState({ showRewardsHub: Boolean(places.RewardsHub) });
    else navigation.open('rewardsBalance', { company: this.props.company, startOrder: this.startOrder });
  }

  private pressPay = () => {
    const { user } = this.props;
    if (!user) return this.promptSignUp('PAYINSTORE');
    const firstStep = stepAfter('sign-up', user);
    if (firstStep) this.setState({ signIn: { reason: 'PAYINSTORE', firstStep } });
    else payInStore(user);
  };

  /** Only the way to the till goes on after more had to be asked. */
  private goOn = (reason: SignUpPromptReason | undefined, lastStep: SignInStep) => {
    this.setState({ signIn: null });
    const { user } = store.getState();
    if (user && reason === 'PAYINSTORE') payInStore(user);
    if (user && reason === 'REWARDSBALANCE' && lastStep === 'sign-up') this.openRewards(user);
  };

  private renderPage() {
    const { user, order, hasOrdered, company } = this.props;
    const canReorder = isTruthy('welcome,enable_reorder') && user !== false && !order && hasOrdered;
    return (
      <WelcomePage
        greeting={dynamicText({
          user,
          order,
          isNew: this.state.isNew,
          hour: new Date().getHours(),
          alternative: this.useAltDynamicText,
        })}
        joinUs={user || order ? undefined : () => this.setState({ signIn: {} })}
        trackOrder={order && (() => navigation.open('orderStatusModal', { company, modalMode: false, order }))}
        reorder={canReorder ? () => navigation.open('orderHistory', { company }) : undefined}
        openAccount={() => this.setState({ showAccountModal: true })}
        openRewards={this.pressRewards}
        openMenu={this.openMenu}
        payInStore={this.pressPay}
      />
    );
  }

  render() {
    const { user, alerts } = this.props;
    const { showRewardsHub, showSiteList, showAccountModal, showOrderTypeModal, signIn } = this.state;
    const { RewardsHub, AccountModal } = places;
    const { OrderTypeModal } = menuPlaces;
    const locksRewards = showOrderTypeModal || !user || showSiteList || isTruthy('welcome,rewards_button_inactive');
    return (
      <View style={styles.screen}>
        <Pager
          page={showRewardsHub ? 1 : 0}
          onPage={(page) => this.setState({ showRewardsHub: page === 1 })}
          draggable={!locksRewards}
        >
          {this.renderPage()}
          {RewardsHub && (
            <RewardsHub
              drawerMode
              focused={showRewardsHub}
              startOrder={this.startOrder}
              closeScreen={() => this.setState({ showRewardsHub: false })}
              showSiteList={() => this.setState({ showSiteList: true })}
              hideSiteList={() => this.setState({ showSiteList: false })}
            />
          )}
        </Pager>
        {AccountModal && (
          <AccountModal
            showAccount={showAccountModal}
            onClose={() => this.setState({ showAccountModal: false })}
            startOrder={this.startOrder}
            lockDrag={showRewardsHub || showOrderTypeModal || signIn !== null}
          />
        )}
        {signIn && <AfterSignIn {...signIn} onArrived={this.goOn} onClosed={() => this.setState({ signIn: null })} />}
        {OrderTypeModal && showOrderTypeModal && (
          <OrderTypeModal
            alerts={alerts}
            newOrderSession={false}
            isNewOrder
            serverTime={serverClock.time()}
            onSiteChange={selectSite}
            onSave={this.saveOrderType}
            openReorder={this.openReorder}
            closeModal={() => this.setState({ showOrderTypeModal: false })}
          />
        )}
        <StartPrompts alerts={alerts}>
          <TutorialOverlay type="rewards_hub" />
        </StartPrompts>
      </View>
    );
  }
}

export const Welcome = connector(WelcomeScreen);

const styles = StyleSheet.create({ screen: { flex: 1 } });
