/*
 * Holds the small sheets with a single button: how coins are earned, why a reward is locked, and
 * what an account offers. They are all built on `Prompt`, which sends the button's press through
 * the sheet's own closing. The scene's `close` is therefore handed over as a callback for when the
 * sheet is done, with or without an answer.
 */
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { CoinLottieAnimation, coinName } from '@/ui/coin';
import { LoadingRing } from '@/ui/loader/loading-ring';
import { space, type } from '@/ui/look';
import { Sheet, type SheetHandle, type SheetProps } from '@/ui/sheet';
import { LoyaltySheet, Slot, sheetTexts } from './loyalty-sheet';

type PromptProps = SheetProps & {
  button: string;
  /** Takes the place of `onClosed` after a press on the button. */
  onConfirmed?: () => void;
};

function Prompt({ button, onConfirmed, children, ...rest }: PromptProps) {
  // The ref passes through `LoyaltySheet` among its other props, so that component has to keep
  // spreading them onto `Sheet`.
  const sheet = useRef<SheetHandle>(null);
  return (
    <LoyaltySheet ref={sheet} {...rest}>
      {children}
      <Sheet.Action title={button} onPress={() => sheet.current?.close(onConfirmed)} />
    </LoyaltySheet>
  );
}

const Coin = () => (
  <Slot size={90}>
    <CoinLottieAnimation />
  </Slot>
);

/**
 * A function, so that the coin's name is asked for at each use and not once on loading.
 */
export const invitation = () => `Create an account to earn ${coinName()}, access exclusive offers, and much more!`;

/** The hub takes the place of the sheet that is closed. */
export function goOnToRewards(close: () => void) {
  // Closing comes first, so that the hub isn't opened on top of a scene that is about to go.
  close();
  navigation.open('rewardsHub');
}

/** Tells a customer without coins how they are earned. */
export const RewardsBalanceModal = ({ close }: SceneProps<'rewardsBalance'>) => (
  <Prompt button="Browse Rewards" onConfirmed={() => goOnToRewards(close)} onClosed={close}>
    <Coin />
    <Sheet.Title style={sheetTexts.title}>{`Earn ${coinName()}`}</Sheet.Title>
    <Sheet.Message style={sheetTexts.body}>
      {`Start earning ${coinName()} today.\n10 coins for every $1 spent.`}
    </Sheet.Message>
  </Prompt>
);

/** Tells why a reward can't be had now. */
export const RewardLockedModal = ({ title, body, timeLocked, close }: SceneProps<'rewardLockedModal'>) => (
  <Prompt button="Close" onClosed={close}>
    {!timeLocked && <Coin />}
    <Sheet.Title style={timeLocked ? styles.noticeTitle : sheetTexts.title}>{title}</Sheet.Title>
    <Sheet.Message style={[sheetTexts.body, timeLocked && styles.notice]}>{body}</Sheet.Message>
  </Prompt>
);

/** Tells a guest what an account is good for, and answers whether they want one. */
export function PromptSignUpModal({ signUpPromptedBy, close }: SceneProps<'promptSignUp'>) {
  // The button answers 'sign-up'; a sheet that is merely dismissed closes without that answer.
  const prompt = { button: 'Create account or sign in', onConfirmed: () => close('sign-up'), onClosed: close };
  // Any other origin, a missing one too, gets the coin sheet. It has no title, hence the `label`.
  if (signUpPromptedBy !== 'PAYINSTORE') {
    return (
      <Prompt {...prompt} label={coinName()}>
        <Coin />
        <Sheet.Message style={[sheetTexts.body, styles.alone]}>{invitation()}</Sheet.Message>
      </Prompt>
    );
  }
  return (
    <Prompt {...prompt}>
      <Slot size={105}>
        <LoadingRing />
      </Slot>
      <Sheet.Title style={styles.payTitle}>Pay with the app</Sheet.Title>
      <Sheet.Message style={[sheetTexts.body, styles.payBody]}>
        {`Create an account to pay with the app and earn ${coinName()} on every $1 spent.`}
      </Sheet.Message>
    </Prompt>
  );
}

/**
 * These come after the shared `sheetTexts` in the style arrays and override them: `alone` replaces
 * the body's top margin with 30.
 */
const styles = StyleSheet.create({
  noticeTitle: { ...type.heading, marginTop: space.huge, fontSize: 16, textAlign: 'left' },
  notice: { marginTop: 14, fontSize: 14, textAlign: 'left' },
  alone: { marginTop: 30 },
  payTitle: { ...type.title, marginTop: 20 },
  payBody: { marginTop: space.small },
});
