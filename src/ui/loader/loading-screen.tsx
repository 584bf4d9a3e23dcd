import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { configured, isExactlyTrue, isNotFalse, themed, themeImage } from '@/core/theme';
import { useCovering } from '@/ui/covering';
import { Motion } from '@/ui/motion';
import { isCurve, isMovement } from '@/ui/motion/frames';
import { Picture } from '@/ui/picture';
import { Spinner } from '@/ui/spinner';
import { BrandAnimation } from './brand-animation';

/** Milliseconds in which it comes and goes. */
export const fadeTime = 300;

/** Milliseconds in which it only keeps taps away: what is over by then doesn't make the screen flicker. */
export const unseenTime = 200;

const stay = () => false;

type LoadingScreenProps = {
  /** It covers the whole app, where nothing else can be done meanwhile. */
  overAll?: boolean;
  fading?: boolean;
  /** How far it had come before it fades, in milliseconds: it goes from there. */
  came?: number;
  transparent?: boolean;
};

/** Fills its place with a sign of waiting, for as long as it is drawn. */
export function LoadingScreen({
  overAll = false,
  fading = false,
  came = fadeTime,
  transparent = false,
}: LoadingScreenProps) {
  const box = useRef<View>(null);
  useCovering(box, stay, overAll && !fading);
  const background = themeImage('loading_background');
  return (
    <Motion
      movement={fading ? 'fadeOut' : 'fadeIn'}
      duration={fadeTime}
      delay={fading ? came - fadeTime : overAll ? unseenTime : 0}
      curve="ease-in-out"
      pointerEvents={fading ? 'none' : 'auto'}
      style={styles.place}
    >
      <View
        ref={box}
        tabIndex={-1}
        role="progressbar"
        aria-label="Loading"
        style={themed('loading_screen,container', styles.screen)}
      >
        {background && (
          <Picture
            source={background}
            fade={0}
            style={[
              themed('loading_screen,background_image', styles.background),
              transparent ? styles.faint : styles.full,
            ]}
          />
        )}
        <Sign />
      </View>
    </Motion>
  );
}

/** What moves: the brand's animation, the theme's picture, or a spinner. */
function Sign() {
  const picture = themeImage('loading_image');
  if (isExactlyTrue('custom_loading_animation'))
    return <BrandAnimation style={themed('loading_screen,spinner', styles.sign)} />;
  if (picture) {
    const wanted = configured<unknown>('loading_image,animation', 'fadeIn');
    const movement = isMovement(wanted) ? wanted : 'fadeIn';
    const curve = configured<unknown>('loading_image,easing', 'linear');
    return (
      <Motion
        movement={movement}
        duration={configured('loading_image,duration', 1000)}
        curve={isCurve(curve) ? curve : 'linear'}
        loop={isNotFalse('loading_image,loop')}
        // What only comes or only goes would start each run with a jump.
        direction={/In$|Out|In[A-Z]/.test(movement) ? 'alternate' : 'normal'}
      >
        <Picture source={picture} fade={0} contentFit="contain" style={themed('loading_screen,image', styles.sign)} />
      </Motion>
    );
  }
  return (
    <View style={themed('loading_screen,spinner', styles.sign)}>
      <Spinner size={44} color={configured('loading_screen,loader_color', '#777777')} />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, zIndex: 2222 },
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.8)',
  },
  background: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  full: { opacity: 1 },
  faint: { opacity: 0.7 },
  sign: { width: 100, height: 100, alignItems: 'center', justifyContent: 'center' },
});
