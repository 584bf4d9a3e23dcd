/*
 * Shows a sheet with a coin that whirls once when it is pressed, and then offers a button to the
 * rewards. The stage in the state only moves forward, from waiting over spinning to revealed, and
 * the render takes the coin, the text and whether a press counts from it. The button closes the
 * sheet first and goes on from there.
 */
import React from 'react';
import { StyleSheet, View } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { SceneProps } from '@/core/navigation/scenes';
import { CoinFace, CoinLottieAnimation, coinName } from '@/ui/coin';
import { haptic } from '@/ui/haptic';
import { space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { easeNextLayout } from '@/ui/motion/layout';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { LoyaltySheet } from './loyalty-sheet';
import { goOnToRewards } from './prompt-sheets';

type State = { stage: 'waiting' | 'spinning' | 'revealed' };

/**
 * Serves both as the length of the whirl and as the wait before the reveal, so the two end
 * together.
 */
const spinTime = 1000;

/** A coin to spin, for the fun of it: it wins nothing, and leads to the rewards. */
export class CoinSpinModal extends React.Component<SceneProps<'coinSpin'>, State> {
  state: State = { stage: 'waiting' };
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();

  componentWillUnmount() {
    // A sheet that goes away in mid-spin must not reveal or buzz afterwards, so the pending timer
    // ends with it.
    this.life.end();
  }

  /**
   * Has no guard of its own against a second run: the Touchable is disabled as soon as the stage
   * leaves waiting.
   */
  private spin = () => {
    this.setState({ stage: 'spinning' });
    this.life.after(spinTime, () => {
      // Asked for ahead of the state change, since it is the layout after that change that is to
      // be eased.
      easeNextLayout();
      this.setState({ stage: 'revealed' });
      haptic('notificationSuccess');
    });
  };

  /**
   * Going on is left to the callback of the sheet's close, so it doesn't start with the press
   * itself. Without a mounted sheet nothing happens.
   */
  private getRewards = () => this.sheet.current?.close(() => goOnToRewards(this.props.close));

  render() {
    const { stage } = this.state;
    // Holds for both later stages, so the whirling coin stays mounted through the reveal and
    // doesn't start again.
    const isSpun = stage !== 'waiting';
    // The prize has a key so that React mounts a new Motion for it, instead of giving the new
    // movement to the one that has just faded out.
    return (
      <LoyaltySheet ref={this.sheet} label={coinName()} onClosed={this.props.close}>
        <Touchable label="Spin the coin" disabled={isSpun} onPress={this.spin} style={styles.reach}>
          {isSpun ? (
            <Motion movement="whirl" duration={spinTime} style={styles.coin}>
              <CoinFace />
            </Motion>
          ) : (
            <View style={styles.untouched}>
              <CoinLottieAnimation size={250} />
            </View>
          )}
        </Touchable>
        {stage === 'revealed' ? (
          <Motion key="prize" movement="fadeInUp">
            <Text role="status" style={styles.prize}>
              {`That's a whole lot of ${coinName()}! \n Add a reward to your next order.`}
            </Text>
            <Sheet.Action title="Get Rewards" onPress={this.getRewards} />
          </Motion>
        ) : (
          <Motion movement="fadeOut" duration={600} playing={isSpun}>
            <Text style={styles.dare}>{'What are you waiting for?\nSpin it (it’s that easy!)'}</Text>
          </Motion>
        )}
      </LoyaltySheet>
    );
  }
}

const words = { marginTop: 40, marginHorizontal: 25, textAlign: 'center' } as const;

const styles = StyleSheet.create({
  reach: {
    width: 250,
    height: 120,
    marginTop: 60,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  untouched: { pointerEvents: 'none' },
  coin: { width: 150, height: 150, flexShrink: 0 },
  dare: { ...type.strong, ...words, marginBottom: 36 },
  prize: { ...type.body, ...words, marginBottom: space.medium },
});
