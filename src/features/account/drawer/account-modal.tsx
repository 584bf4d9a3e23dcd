/*
 * Shows the account over a dimmed backdrop and slides it in and out. The shared value `openness`
 * drives both the panel's position and the backdrop, whether a drag or `slide` moves it. Leaving
 * slides the panel shut first and only then calls `close`.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { siteById } from '@/core/model/site';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { AccountPage } from '@/features/account/page/account-page';
import { WhileArriving } from '@/ui/arriving';
import { useCovering } from '@/ui/covering';
import { colours } from '@/ui/look';
import { useWindowDimensions } from '@/ui/window';
import { dragHandlers, openness, slide, slideIn } from './slide';

/** The account page as a panel that comes from the left. */
export function AccountModal({ close }: SceneProps<'account'>) {
  const { width } = useWindowDimensions();
  const box = useRef<View>(null);
  // A mouse that drags a row along would press it when it lets go.
  const [isMoving, setMoving] = useState(false);
  // Made once, because `setMoving` renders again in the middle of a drag and must not replace the
  // handlers.
  const [drag] = useState(() =>
    dragHandlers({ from: 'open', begun: () => setMoving(true), ended: () => setMoving(false), shut: () => close() }),
  );
  // The cover laid over the page while it moves keeps further presses from its rows. The answer
  // "order" is passed on once the slide ends.
  const leave = (answer?: 'order') => {
    setMoving(true);
    slide('shut', () => close(answer));
  };
  useCovering(box, () => leave());

  // `openness` outlives this component, so it is set back to 0 for the next opening.
  useEffect(() => {
    slideIn();
    return () => openness.setValue(0);
  }, []);

  const hasSite = useSelector(({ sites, selectedStore }: AppState) => Boolean(siteById(sites, selectedStore)));
  // Without a selected site the account closes at once, with no slide.
  useEffect(() => {
    if (!hasSite) close();
  }, [hasSite, close]);

  // At a width of 400 and an openness of 0.25 the panel stands at -300, and the backdrop's opacity
  // is 0.125.
  const translateX = openness.interpolate({ inputRange: [0, 1], outputRange: [-width, 0] });
  return (
    <View style={styles.layer}>
      <Animated.View style={[styles.backdrop, { opacity: Animated.multiply(openness, 0.5) }]} />
      <Animated.View
        ref={box}
        role="dialog"
        aria-modal
        aria-label="Account"
        tabIndex={-1}
        {...drag}
        style={[styles.panel, { transform: [{ translateX }] }]}
      >
        <AccountPage leave={() => leave()} startOrder={() => leave('order')} />
        {isMoving && <View style={StyleSheet.absoluteFill} />}
        <WhileArriving />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, overflow: 'hidden' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: colours.shadow },
  panel: { flex: 1, userSelect: 'none' },
});
