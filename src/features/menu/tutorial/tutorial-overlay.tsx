import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { announces } from '@/core/navigation/start-prompts';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { useClosing } from '@/ui/closing';
import { useCovering } from '@/ui/covering';
import { fonts } from '@/ui/fonts';
import { useInView } from '@/ui/in-view';
import { colours, radius, space, textSize, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';
import { CartHighlight, RewardsHighlight, TabsHighlight } from './highlights';
import { lessons, type TutorialType } from './lessons';
import { acknowledge, isTutorialDue } from './tutorial-rule';

export type TutorialOverlayProps = {
  type: TutorialType;
  /** How much lies above the screen that it explains. */
  above?: number;
  /** A copy of the menu's tabs, and how far down the screen they lie. */
  tabs?: React.ReactNode;
  tabsTop?: number;
};

/**
 * Explains one control, once: the screen goes dim around a copy of it until the customer has understood. It waits until
 * no sheet lies over that.
 */
export function TutorialOverlay(props: TutorialOverlayProps) {
  const isDue = useSelector((state: AppState) => isTutorialDue(state, props.type));
  return useInView() && isDue && <Tutorial key={props.type} {...props} />;
}

const fadeTime = 300;

function Tutorial({ type, above = 0, tabs, tabsTop = 0 }: TutorialOverlayProps) {
  const isSignedIn = useSelector(({ user }: AppState) => user !== false);
  // As high as the window: a home may have its tabs below the screen that it covers.
  const { height } = useWindowDimensions();
  const box = useRef<View>(null);
  const { phase, begin, hasBegun } = useClosing();
  const close = () => {
    begin(fadeTime, () => acknowledge(type));
  };
  useCovering(box, close);
  // Something else may cover the screen while this fades: what was understood stays understood.
  const isUnderstood = useRef(hasBegun);
  useEffect(() => () => void (isUnderstood.current() && acknowledge(type)), [type]);

  const { title, body } = lessons[type]();
  const isStrip = type === 'mainCategoryTabs';
  const inset = isStrip ? 0 : type === 'checkout_button' || isSignedIn ? 8 : 17;
  return (
    <Motion
      movement={phase === 'open' ? 'fadeIn' : 'fadeOut'}
      duration={fadeTime}
      style={[styles.dim, { height, paddingTop: above, paddingHorizontal: inset }]}
    >
      <View ref={box} tabIndex={-1} role="dialog" aria-modal aria-label={title}>
        <View aria-hidden>
          {type === 'rewards_hub' && <RewardsHighlight inset={inset} />}
          {type === 'checkout_button' && <CartHighlight inset={inset} />}
          {isStrip && <TabsHighlight top={tabsTop}>{tabs}</TabsHighlight>}
        </View>
        <Motion
          movement="zoomIn"
          delay={type === 'rewards_hub' && announces() ? 0 : 1000}
          style={[themed('tutorial,container', styles.bubble), isStrip ? styles.wide : styles.right]}
        >
          <View
            style={[
              themed('tutorial,icon_container', styles.arrow),
              isStrip ? { left: 29 } : { right: type === 'checkout_button' ? 29 : isSignedIn ? 38 : 16 },
            ]}
          />
          <Text style={themed('tutorial,title_text', styles.title)}>{title}</Text>
          {body && <Text style={themed('tutorial,body_text', styles.body)}>{body}</Text>}
          <Touchable onPress={close} hitSlop={8} style={themed('tutorial,button_container', styles.button)}>
            <Text style={themed('tutorial,button_text', styles.buttonText)}>GOT IT!</Text>
          </Touchable>
        </Motion>
      </View>
    </Motion>
  );
}

const styles = StyleSheet.create({
  dim: { ...StyleSheet.absoluteFill, zIndex: 1500, elevation: 8, backgroundColor: 'rgba(0,0,0,0.5)' },
  bubble: {
    maxWidth: 240,
    marginTop: space.small,
    padding: space.large,
    borderRadius: radius.large,
    backgroundColor: colours.paper,
  },
  right: { alignSelf: 'flex-end' },
  wide: { alignSelf: 'flex-start', maxWidth: 300, marginLeft: space.small },
  arrow: {
    position: 'absolute',
    top: -6,
    width: 14,
    height: 14,
    borderRadius: 2,
    transform: [{ rotate: '45deg' }],
    backgroundColor: colours.paper,
  },
  title: type.heading,
  body: { ...type.body, marginTop: space.tiny },
  button: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 36, marginTop: space.medium },
  buttonText: { fontFamily: fonts.bold, fontSize: textSize.detail, color: colours.ink },
});
