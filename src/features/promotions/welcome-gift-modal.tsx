/*
 * Presents a gift in two stages: an icon that swings until the reveal, then bounces while confetti
 * flies over the sheet. The button closes the sheet first and only then follows the promotion,
 * which is looked up in the store by its id. The confetti is a fixed list of pieces worked out
 * once at load, all driven by a single animated value that runs from 0 to 1.
 */
import { useEffect, useRef } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { wantsLessMotion } from '@/ui/motion/calm';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { useWindowDimensions } from '@/ui/window';
import { Reveal, useReveal } from './reveal';
import { routePromotion } from './route-promotion';

const usualTexts: { title?: string; body?: string; button?: string } = {
  title: 'Enjoy your welcome gift!',
  body: 'We are giving all new customers a bonus for using our app',
  button: 'Continue',
};

/**
 * Empty lists give the sheet no theme paths for these four parts.
 */
const unthemed = { screen: [], overlay: [], handle: [], panel: [] };

/** The sheet with a new customer's gift, shown after onboarding. */
export function WelcomeGiftModal({ promotion_id, close }: SceneProps<'welcomeGift'>) {
  const sheet = useRef<SheetHandle>(null);
  const isRevealed = useReveal(sheet);
  const { title, body, button } = configured('onboarding,promotion_text', usualTexts);

  // The work waits for the sheet's close callback, and the scene is left before routing, so
  // whatever the promotion opens does not land on top of this one.
  const take = () =>
    sheet.current?.close(() => {
      // Read when the sheet has closed rather than at render, so it sees the store's current
      // promotions. If the id is not among them, the sheet simply closes.
      const gift = store.getState().promotions.find(({ id }) => id === promotion_id);
      close();
      if (gift) void routePromotion(gift, 'welcome-gift');
    });

  // The key changes with the reveal, which remounts `Motion` and lets the bounce start from its
  // beginning.
  const gift = (
    <View style={styles.giftRoom}>
      <Motion key={String(isRevealed)} movement={isRevealed ? 'bounce' : 'swing'} duration={1000} style={styles.gift}>
        <Icon name="gift" size={72} weight="light" color={colours.paper} />
      </Motion>
    </View>
  );

  // Confetti sits beside the sheet, not inside it, so its pieces are not confined to the panel. It
  // is left out for those who want less motion.
  return (
    <>
      <Sheet ref={sheet} label="Welcome gift" cancelable={isRevealed} draggable themes={unthemed} onClosed={close}>
        <Reveal isRevealed={isRevealed} sign={gift} button={button} onPress={take}>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          <Text style={styles.body}>{body}</Text>
        </Reveal>
      </Sheet>
      {isRevealed && !wantsLessMotion() && <Confetti />}
    </>
  );
}

const tints = ['#F7C72F', '#E2574C', '#4FB286', '#4A90D9', '#F59DAC'];

/**
 * Each piece's flight, in shares of the window's width. Steps of an irrational ratio spread them without a visible
 * pattern.
 */
const scraps = Array.from({ length: 36 }, (_, at) => ({
  at,
  across: ((at * 0.618) % 1) - 0.5,
  up: 0.3 + ((at * 0.377) % 0.7),
}));

/** A burst of confetti from the gift, played once. */
function Confetti() {
  const { width } = useWindowDimensions();
  const flight = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    // The easing slows towards the end: progress reaches 0.6, the middle stop of every path, after
    // roughly 0.66 of the 1.8 seconds.
    const thrown = Animated.timing(flight, {
      toValue: 1,
      duration: 1800,
      easing: Easing.out(Easing.quad),
      useNativeDriver: false,
    });
    thrown.start();
    // Stops the animation if the sheet goes away mid-flight.
    return thrown.stop;
  }, [flight]);
  // The outputs belong to progress 0, 0.6 and 1. In a window 400 wide, piece 1 has `across` 0.118
  // and `up` 0.677, so it moves sideways to 37.76 and then 47.2, and vertically to -270.8 and then
  // -170.8. Every piece thus ends a quarter of the width below its peak, fading on the way down.
  const through = (...outputRange: number[] | string[]) => flight.interpolate({ inputRange: [0, 0.6, 1], outputRange });

  return (
    <View aria-hidden style={styles.confetti}>
      {scraps.map(({ at, across, up }) => (
        <Animated.View
          key={at}
          style={[
            styles.scrap,
            {
              backgroundColor: tints[at % tints.length],
              opacity: through(1, 1, 0),
              transform: [
                { translateX: through(0, 0.8 * across * width, across * width) },
                { translateY: through(0, -up * width, (0.25 - up) * width) },
                { rotate: through('0deg', `${at * 25}deg`, `${at * 45}deg`) },
              ],
            },
          ]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  giftRoom: { alignItems: 'center', paddingTop: 48 },
  gift: { padding: space.huge, borderRadius: radius.round, backgroundColor: colours.ink },
  title: { ...type.title, textAlign: 'center' },
  body: { ...type.body, textAlign: 'center', color: colours.inkSoft },
  confetti: { ...StyleSheet.absoluteFill, zIndex: 1001, elevation: 7, overflow: 'hidden', pointerEvents: 'none' },
  scrap: { position: 'absolute', left: '50%', bottom: 300, width: 8, height: 14, borderRadius: 2 },
});
