/*
 * Confirms that a reward or a cart item is the customer's, and first redeems the reward where that
 * is still to be done. Mounting sends the request, and its answer moves `outcome` from waiting to
 * redeemed, or to a refusal that is shown in a message instead of the sheet. The success view's
 * button answers 'order' where the reward leads to one, which is what `confirmReward` waits for.
 */
import React from 'react';
import { StyleSheet } from 'react-native';
import { unchanged } from '@/core/lifetime/late-reply';
import { Lifetime } from '@/core/lifetime/lifetime';
import { redeemReward } from '@/core/loyalty/redeem-reward';
import { plainText } from '@/core/model/character-references';
import { changesBalance, type Promotion } from '@/core/model/promotion';
import type { SceneParams, SceneProps } from '@/core/navigation/scenes';
import type { Refused } from '@/core/promotions/redeem';
import { signedInId } from '@/core/session/customer';
import { themed } from '@/core/theme';
import { LoyaltySheet, Slot, sheetTexts } from '@/features/loyalty/loyalty-sheet';
import { analytics } from '@/platform/analytics';
import { haptic } from '@/ui/haptic';
import { LoadingRing } from '@/ui/loader/loading-ring';
import { space } from '@/ui/look';
import { easeNextLayout } from '@/ui/motion/layout';
import { MessageModal, Sheet, type SheetHandle } from '@/ui/sheet';
import { SuccessAnimation } from '@/ui/success-animation';

type Taken = SceneParams<'redeemCreditsSuccessModal'>;

/** The reward that nobody has redeemed yet. */
const stillToRedeem = (taken: Taken) => ('reward' in taken && !taken.inStore && !taken.redeemed ? taken.reward : null);

function wordsFor(taken: Taken) {
  if ('item' in taken) {
    const text = `${plainText(taken.item[0].name)} has been added to your cart.`;
    return { text, leadsToOrder: taken.fromScene !== 'checkout' };
  }
  // A 'credit' reward taken online reads "Gift is now yours. It will be applied to your next
  // order." With `inStore`, or as 'list_access', it ends after "yours." and the button only
  // closes.
  const leadsToOrder = !taken.inStore && taken.reward.type !== 'list_access';
  const next = leadsToOrder ? ' It will be applied to your next order.' : '';
  return { text: `${plainText(taken.reward.name)} is now yours.${next}`, leadsToOrder };
}

type State = { outcome: 'waiting' | 'redeemed' | Refused };

/** The end of every way to take a reward. It redeems the reward where nobody has yet. */
export class RedeemCreditsSuccessModal extends React.Component<SceneProps<'redeemCreditsSuccessModal'>, State> {
  /**
   * Decided from the props at once, so a scene with nothing to redeem shows its success from the
   * first draw, without the ring.
   */
  state: State = { outcome: stillToRedeem(this.props) ? 'waiting' : 'redeemed' };
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();

  /**
   * Mounting is the one place that starts the request, so redraws don't redeem the reward again.
   */
  componentDidMount() {
    const reward = stillToRedeem(this.props);
    if (reward) void this.redeemCredits(reward);
  }

  componentWillUnmount() {
    this.life.end();
  }

  private async redeemCredits(reward: Promotion) {
    // Noted before the request, so that the answer can be held against whoever was signed in when
    // it was sent.
    const samePerson = unchanged(signedInId);
    const answer = await redeemReward(reward);
    // This comes before the answer is looked at: a different customer learns neither of a success
    // nor of a refusal.
    if (!samePerson()) return this.props.close();
    if ('refused' in answer) {
      // A sheet that is already closing is left to finish; setting the refusal now would replace
      // it with the message.
      if (this.sheet.current?.closing) return;
      return this.setState({ outcome: answer.refused });
    }
    // The event needs at least one returned reward that changes the balance, but it names the
    // reward that was asked for.
    if (answer.rewards.some(changesBalance)) {
      analytics.log('redeem_credits', { promotion_id: String(reward.id), promotion_name: reward.name });
    }
    this.life.after(600, () => haptic('notificationSuccess'));
    // Both delays count from the answer, so the view changes 400 ms before the haptic.
    // `easeNextLayout` has to precede the `setState` whose layout change it eases.
    this.life.after(200, () => {
      easeNextLayout();
      this.setState({ outcome: 'redeemed' });
    });
  }

  private renderSuccess() {
    const { text, leadsToOrder } = wordsFor(this.props);
    return (
      <>
        <Slot size={105} style={themed('redeem_credits_modal,loading_container')}>
          <SuccessAnimation style={themed('redeem_credits_modal,loading_animation')} />
        </Slot>
        <Sheet.Title style={themed('content_modal,title_text', styles.title)}>Redeemed!</Sheet.Title>
        <Sheet.Message role="status" style={[sheetTexts.body, styles.text]}>
          {text}
        </Sheet.Message>
        <Sheet.Action
          title={leadsToOrder ? 'Start my order' : 'Close'}
          onPress={() => this.sheet.current?.close(() => this.props.close(leadsToOrder ? 'order' : undefined))}
        />
      </>
    );
  }

  render() {
    const { outcome } = this.state;
    const { close } = this.props;
    // `outcome` is an object only for a refusal, so this check also narrows its type to one with a
    // title and a body.
    if (typeof outcome === 'object') return <MessageModal title={outcome.title} body={outcome.body} onClose={close} />;
    return (
      <LoyaltySheet ref={this.sheet} label={outcome === 'waiting' ? 'Redeeming' : undefined} onClosed={close}>
        {outcome === 'waiting' ? (
          <Slot size={105} style={styles.waiting}>
            <LoadingRing />
          </Slot>
        ) : (
          this.renderSuccess()
        )}
      </LoyaltySheet>
    );
  }
}

const styles = StyleSheet.create({
  waiting: { marginBottom: 50 },
  title: { marginTop: 20 },
  text: { marginTop: space.small },
});
