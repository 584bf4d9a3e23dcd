import React from 'react';
import { StyleSheet, View } from 'react-native';
import { followActiveOrders } from '@/core/following/active-orders';
import { followPastOrders } from '@/core/following/order-history';
import { Lifetime } from '@/core/lifetime/lifetime';
import { customerId, hasPoints, type SignUpPromptReason } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import type { ActiveOrder } from '@/core/model/order';
import { hasCoins } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { signInFirst } from '@/core/session/sign-in-first';
import { enterOrderSession } from '@/core/setup/order-session';
import { askOrderSetup } from '@/core/setup/order-setup';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { isTruthy } from '@/core/theme';
import { AccountEdge } from '@/features/account/drawer/account-edge';
import { openAccount } from '@/features/account/open-account';
import { RewardsHub } from '@/features/home/loyalty-pages';
import { StartPrompts } from '@/features/home/start-prompts';
import { TutorialOverlay } from '@/features/menu/tutorial/tutorial-overlay';
import { useCurrentOrder } from '@/features/orders/current-order';
import { analytics } from '@/platform/analytics';
import { useNow } from '@/ui/now';
import { Pager } from '@/ui/pager';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { dynamicText } from './greeting';
import { WelcomePage } from './welcome-page';

const connector = connect(({ user, orderHistory, sites }: AppState) => ({
  user,
  hasOrdered: orderHistory.length > 0,
  earnsCoins: hasCoins({ sites }),
}));

export type WelcomeProps = {
  /** Opens the menu's sheet. */
  navigateToMenu: () => void;
};

type Props = ConnectedProps<typeof connector> & WelcomeProps & { now: number; order?: ActiveOrder };

type State = {
  /** The customer signed in while the screen was up. */
  isNew: boolean;
  showRewardsHub: boolean;
};

/** A guest is told why, and may then sign in. */
const promptSignUp = async (reason: SignUpPromptReason) =>
  ((await navigation.ask('promptSignUp', { signUpPromptedBy: reason })) && (await signInFirst(reason))) || null;

/** Without a card the customer adds one on the way. */
async function payInStore() {
  if (!(await (store.getState().user ? signInFirst('PAYINSTORE') : promptSignUp('PAYINSTORE')))) return;
  const { user } = store.getState();
  if (user && (user.cards?.length || (await navigation.ask('addCard', {})))) navigation.open('payInStore');
}

/** The classic home: it greets the customer and leads to the menu, which lies over it as a sheet. */
class WelcomeScreen extends React.Component<Props, State> {
  state: State = {
    isNew: false,
    showRewardsHub: false,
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

  /** Where a new order begins, how and where is asked first. */
  private openMenu = async () => {
    const answer = enterOrderSession() ? await askOrderSetup({ everyType: true }) : 'saved';
    if (answer === 'saved') this.props.navigateToMenu();
    if (answer === 'reorder') navigation.open('orderHistory');
  };

  /** For screens beside or over this one: back to the welcome, and on to the menu. */
  private startOrder = () => {
    this.setState({ showRewardsHub: false });
    this.life.after(300, this.openMenu);
  };

  private openAccount = async () => {
    if ((await openAccount()) === 'order') this.startOrder();
  };

  /** A guest who had to be asked for more than signing in stays on the welcome. */
  private openRewards = async () => {
    if (!this.props.user && (await promptSignUp('REWARDSBALANCE'))?.last !== 'sign-up') return;
    if (hasPoints(store.getState().user)) this.setState({ showRewardsHub: true });
    else navigation.open('rewardsBalance');
  };

  private renderPage() {
    const { user, order, hasOrdered, earnsCoins } = this.props;
    const canReorder = isTruthy('welcome,enable_reorder') && user !== false && !order && hasOrdered;
    return (
      <WelcomePage
        greeting={dynamicText({
          user,
          order,
          isNew: this.state.isNew,
          hour: new Date(this.props.now).getHours(),
          alternative: this.useAltDynamicText,
        })}
        joinUs={user || order ? undefined : () => void signInFirst()}
        trackOrder={order && (() => navigation.open('orderStatusModal', { modalMode: false, order }))}
        reorder={canReorder ? () => navigation.open('orderHistory') : undefined}
        openAccount={this.openAccount}
        openRewards={earnsCoins ? this.openRewards : undefined}
        openMenu={this.openMenu}
        payInStore={earnsCoins ? payInStore : undefined}
      />
    );
  }

  render() {
    const { user, earnsCoins } = this.props;
    const { showRewardsHub } = this.state;
    const locksRewards = !user || !earnsCoins || isTruthy('welcome,rewards_button_inactive');
    return (
      <View style={styles.screen}>
        <Pager
          page={showRewardsHub ? 1 : 0}
          onSettle={(page) => this.setState({ showRewardsHub: page === 1 })}
          draggable={!locksRewards}
          fills
        >
          {this.renderPage()}
          <RewardsHub
            focused={showRewardsHub}
            startOrder={this.startOrder}
            closeScreen={() => this.setState({ showRewardsHub: false })}
          />
        </Pager>
        {!showRewardsHub && <AccountEdge open={this.openAccount} />}
        <StartPrompts>
          <TutorialOverlay type="rewards_hub" />
        </StartPrompts>
      </View>
    );
  }
}

const ConnectedWelcome = connector(WelcomeScreen);

export const Welcome = (props: WelcomeProps) => (
  <ConnectedWelcome {...props} now={useNow()} order={useCurrentOrder()} />
);

const styles = StyleSheet.create({ screen: { flex: 1 } });
