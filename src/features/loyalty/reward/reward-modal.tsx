/*
 * Shows one reward and leads to the step its type allows: a slide for credits and list access,
 * buttons for a promotional product. Each of the three ways to take it passes through `mayTake`,
 * which has guests sign in where needed and judges the coins again. The slide and the counter
 * close the scene with an answer for its opener, while adding to an order closes it without one
 * and takes the next step from here.
 */
import React from 'react';
import { StyleSheet } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import { termsAt } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { nextStep } from '@/core/offers/next-step';
import { takeStep } from '@/core/offers/take-step';
import { lacksCoins } from '@/core/promotions/coins';
import { inOpenCategories } from '@/core/promotions/offered-products';
import { type Refused, unanswered } from '@/core/promotions/redeem';
import { isOutsideWindow } from '@/core/promotions/rewards';
import { readyToAdd } from '@/core/setup/order-session';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { analytics } from '@/platform/analytics';
import { InView } from '@/ui/in-view';
import { colours, column, radius } from '@/ui/look';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { isNotchedPhone } from '@/ui/screen-edges';
import { MessageModal, ModalCloseButton, Sheet, type SheetHandle } from '@/ui/sheet';
import { tellCoinsLack } from './open-reward';
import { ProductActions } from './product-actions';
import { RewardDetails } from './reward-details';
import { SlideToRedeem } from './slide-to-redeem';

const connector = connect(({ selectedStore }: AppState) => ({ siteId: selectedStore }));

type Props = ConnectedProps<typeof connector> & SceneProps<'rewardModal'>;

const invalidProducts: Refused = {
  title: 'Invalid products found',
  body: 'This item is no longer available. Please select another item. We apologise for any inconvenience.',
};

/** Why the reward can't go into the order; the sheet closes with it. */
type State = { message?: Refused };

/** One reward, and the way to take it that its type allows. It redeems nothing: its opener does. */
class RewardSheet extends React.Component<Props, State> {
  state: State = {};
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();

  componentDidMount() {
    const { reward, siteId } = this.props;
    analytics.log('view_promotion', {
      location_id: String(siteId),
      promotion_id: String(reward.id),
      promotion_name: reward.name,
    });
    // Rewards without time restrictions don't follow the clock. With them, each notice from it
    // redraws the sheet, so that `renderAction` can judge the window anew.
    if (!termsAt(reward, siteId)?.time_restrictions) return;
    // Subscribed before asking, so that no change brought by `ask` goes unnoticed.
    this.life.add(serverClock.subscribe(() => this.forceUpdate()));
    void serverClock.ask();
  }

  componentWillUnmount() {
    this.life.end();
  }

  /** Guests and messages get here past the hub's locks. */
  private async mayTake(atCounter = false) {
    // Callers may have waited before this, and another scene may have come on top since.
    if (navigation.current() !== 'rewardModal') return false;
    const { reward } = this.props;
    // The copy's `in_store` says which way is meant, whatever the reward itself allows. A gift
    // that costs no coins sends a guest to sign up for the counter, but not for an online order.
    const step = nextStep({ ...reward, in_store: atCounter }, 'reward', store.getState());
    if (step.to === 'sign-in' && !(await takeStep(step, 'reward'))) return false;
    // Signing in takes a while, and the sheet may have been unmounted in the meantime.
    if (this.life.ended) return false;
    // The store is read afresh here, because whoever has just signed in brings a balance of their
    // own.
    if (!lacksCoins(reward, store.getState())) return true;
    tellCoinsLack();
    return false;
  }

  /**
   * The returned value goes to the slide, whose knob rolls back on false. The answer 'redeem' is
   * handed over once the sheet has closed.
   */
  private redeemCredits = async () => {
    const isTaken = await this.mayTake();
    if (isTaken) this.sheet.current?.close(() => this.props.close('redeem'));
    return isTaken;
  };

  private addToOrder = async () => {
    // This goes first because it may fetch the menu or empty an order whose session has run out.
    // What is read from the store afterwards takes that into account.
    if (!(await readyToAdd())) return this.setState({ message: unanswered });
    if (!(await this.mayTake())) return;
    // Read only after both waits, so that the step is worked out for the customer who is signed in
    // now.
    const context = store.getState();
    const step = nextStep({ ...this.props.reward, in_store: false }, 'reward', context);
    // The order hasn't earned it yet; the deal's sheet says what it lacks.
    if (step.to === 'deal') {
      // Closing without an answer makes `openReward` stop there, so no confirmation follows this
      // way out.
      this.props.close();
      return void takeStep(step, 'reward');
    }
    // Products in closed categories drop out first. If one of three is left, the customer goes
    // straight to customising it; two or more open the list, and none gives the same message as a
    // step without products.
    const products = 'products' in step ? inOpenCategories(step.products, context) : [];
    if (!('products' in step) || products.length === 0) return this.setState({ message: invalidProducts });
    this.props.close();
    await takeStep({ ...step, to: products.length === 1 ? 'customiseItem' : 'productItems', products }, 'reward');
  };

  private redeemInStore = async () => {
    const { reward, close } = this.props;
    // The counter's scene is asked for only once `mayTake` agrees. 'redeemed' makes the opener
    // pass `inStore: true`, which keeps the confirmation from redeeming the reward a second time.
    if ((await this.mayTake(true)) && (await navigation.ask('redeemInStore', { reward }))) close('redeemed');
  };

  /**
   * Null leaves the details without an action: outside the time window, and for types that can't
   * be taken here, such as 'percentage_discount'.
   */
  private renderAction() {
    const { reward } = this.props;
    if (isOutsideWindow(reward, store.getState(), serverClock.time())) return null;
    if (reward.type === 'credit' || reward.type === 'list_access') return <SlideToRedeem onSlid={this.redeemCredits} />;
    if (reward.type !== 'promotional_product') return null;
    return (
      <ProductActions
        addToOrder={reward.pickup === true || reward.delivery === true ? this.addToOrder : undefined}
        redeemInStore={reward.in_store === true ? this.redeemInStore : undefined}
      />
    );
  }

  render() {
    const { reward, siteId, close } = this.props;
    const { message } = this.state;
    return (
      <>
        <InView when={!message}>
          <Sheet ref={this.sheet} onClosed={close} styles={{ content: column, panel: styles.panel }}>
            <RewardDetails reward={reward} siteId={siteId} />
            {this.renderAction()}
            <ModalCloseButton
              circle="reward_modal,close_button,image,container"
              top={isNotchedPhone ? 60 : 35}
              style={styles.cross}
              onPress={() => this.sheet.current?.close()}
            />
          </Sheet>
        </InView>
        {message && <MessageModal title={message.title} body={message.body} onClose={close} />}
      </>
    );
  }
}

export const RewardModal = connector(RewardSheet);

const styles = StyleSheet.create({
  panel: { backgroundColor: colours.ground, overflow: 'hidden' },
  // It may lie on a banner.
  cross: { borderRadius: radius.round, backgroundColor: colours.paper },
});
