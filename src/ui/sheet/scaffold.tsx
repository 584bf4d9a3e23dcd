import { useEffect, useId, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { Keyboard, Platform, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { inKiosk } from '@/core/state/in-kiosk';
import { themed } from '@/core/theme';
import { ClearOfKeyboard } from '@/platform/keyboard';
import { useHasArrived, WhileArriving } from '@/ui/arriving';
import { useClosing } from '@/ui/closing';
import { useCovering } from '@/ui/covering';
import { Busy } from '@/ui/form/busy';
import { colours, unscrolled } from '@/ui/look';
import { travelTime } from '@/ui/motion/calm';
import { useNewest } from '@/ui/newest';
import { seatedReach } from '@/ui/seated-reach';
import { useGroundBelow, useWindowDimensions } from '@/ui/window';
import type { SheetProps } from './contract';
import { Inside } from './inside';
import { ModalCloseButton } from './modal-close-button';
import { handleHeight, ModalDragIcon } from './modal-drag-icon';
import { Overlay } from './overlay';
import { Dragging, ScrollArea } from './scroll-area';

/** Milliseconds in which a sheet comes, and goes. */
const duration = 300;

const opening = { duration, easing: Easing.out(Easing.cubic) };
const leaving = { duration, easing: Easing.in(Easing.quad) };
/** Comes to rest without swinging past its place. */
const settling = { duration: 200, dampingRatio: 1, overshootClamping: true };

/** For how long a released sheet would glide on, in seconds: that decides where it settles. */
const glide = 0.15;

const dismissKeyboard = () => Keyboard.dismiss();

/** A mouse that lets go after a drag would press what it holds. */
export function ignorePress() {
  if (Platform.OS !== 'web') return;
  const ignore = (event: Event) => event.stopPropagation();
  window.addEventListener('click', ignore, true);
  setTimeout(() => window.removeEventListener('click', ignore, true));
}

const usualThemes = {
  screen: ['content_modal,screen_container_modal'],
  overlay: ['content_modal,modal_background'],
  content: [],
  strip: [],
  handle: ['content_modal,drag_icon', 'product_modal,drag_icon'],
  panel: ['content_modal,content_container_modal', 'product_modal,container'],
};

/** The layers, movements and ways out of every sheet. */
export function Scaffold({
  ref,
  children,
  onClosed,
  onDraggedShut,
  cancelable = true,
  busy = false,
  centered = false,
  draggable = cancelable,
  handleCloses = cancelable,
  maxHeight = 0.85,
  tall = false,
  closeButton = false,
  avoidKeyboard = true,
  label,
  styles: own = {},
  themes = {},
}: SheetProps) {
  const window = useWindowDimensions();
  const box = useRef<View>(null);
  const titleId = useId();
  const closing = useClosing();
  const [atTop, setAtTop] = useState(true);
  const canDrag = draggable && !centered;

  // From 0, out of sight, to 1, in its place.
  const presence = useSharedValue(0);
  const isLeaving = useSharedValue(false);
  // How far it is dragged down, of how much.
  const offset = useSharedValue(0);
  const height = useSharedValue(0);
  const start = useSharedValue(0);

  useEffect(() => {
    presence.value = withTiming(1, opening);
  }, [presence]);

  const close = (afterwards = onClosed) => {
    // Where nothing moves it stays as long, unseen: it takes a second tap, which would reach what lies beneath.
    if (!closing.begin(duration, afterwards)) return;
    dismissKeyboard();
    isLeaving.value = true;
    presence.value = withTiming(0, leaving);
  };
  const shut = () => {
    if (!closing.begin(travelTime(duration), onDraggedShut ?? onClosed)) return;
    offset.value = withSpring(height.value + handleHeight, settling);
  };
  const cancel = () => {
    const mayClose = cancelable && !busy;
    if (mayClose) close();
    return mayClose;
  };
  const hasArrived = useHasArrived();
  const tapOutside = () => hasArrived && cancel();
  const tapHandle = () => hasArrived && handleCloses && !busy && close();

  useCovering(box, cancel, closing.phase !== 'gone');
  useImperativeHandle(ref, () => ({
    close: (afterwards) => close(afterwards),
    get closing() {
      return closing.hasBegun();
    },
  }));

  const newestShut = useNewest(shut);

  const [fromHandle, fromPanel] = useMemo(() => {
    const letGo = () => newestShut.current();
    const drag = (enabled: boolean) =>
      Gesture.Pan()
        .enabled(enabled)
        .activeOffsetY(8)
        .failOffsetY(-8)
        .failOffsetX([-24, 24])
        .onStart(() => {
          start.value = Date.now();
          scheduleOnRN(dismissKeyboard);
        })
        .onUpdate(({ translationY }) => {
          offset.value = Math.min(Math.max(translationY, 0), height.value);
        })
        .onEnd(({ translationY, velocityY }) => {
          scheduleOnRN(ignorePress);
          // A busy browser measures no speed.
          const speed = velocityY || (1000 * translationY) / (Date.now() - start.value + 1);
          if (offset.value > 0 && offset.value + speed * glide > height.value / 2) scheduleOnRN(letGo);
          else offset.value = withSpring(0, settling);
        });
    return [drag(canDrag), drag(canDrag && atTop)];
  }, [canDrag, atTop, offset, height, start, newestShut]);
  const dragging = useMemo(() => ({ pan: fromPanel, atTop, setAtTop, canDrag }), [fromPanel, atTop, canDrag]);

  const strength = useDerivedValue(() =>
    height.value ? presence.value * Math.max(1 - offset.value / height.value, 0) : presence.value,
  );
  const travel = window.height;
  const place = useAnimatedStyle(() =>
    centered && isLeaving.value
      ? { opacity: presence.value, transform: [{ translateY: (1 - presence.value) * 100 }] }
      : { opacity: 1, transform: [{ translateY: (1 - presence.value) * travel + offset.value }] },
  );

  const look = (layer: keyof typeof usualThemes, usual?: StyleProp<ViewStyle>) => [
    usual,
    own[layer],
    themed(themes[layer] ?? usualThemes[layer]),
  ];
  const inside = useMemo(() => ({ titleId, ScrollArea }), [titleId]);
  const tallest = Math.min(window.height * maxHeight, inKiosk() && maxHeight < 1 ? seatedReach : Infinity);
  const fillsWindow = tall && maxHeight === 1;
  const panel = look(
    'panel',
    centered ? styles.card : [styles.panel, { maxHeight: tallest }, tall && { height: tallest }],
  );
  useGroundBelow(!centered && closing.phase === 'open' && panel);
  const Room = avoidKeyboard ? ClearOfKeyboard : View;

  return (
    <GestureHandlerRootView style={[styles.layer, closing.phase === 'gone' && styles.gone]}>
      <Room style={look('screen', centered ? styles.middle : styles.foot)}>
        <Overlay strength={strength} style={look('overlay')} />
        <Pressable aria-hidden tabIndex={-1} onPress={tapOutside} style={styles.outside} />
        <Animated.View
          ref={box}
          role="dialog"
          aria-modal
          onAccessibilityEscape={cancel}
          aria-label={label}
          aria-labelledby={label ? undefined : titleId}
          tabIndex={-1}
          // A second tap while it leaves would do again what the first one did.
          pointerEvents={closing.phase === 'open' ? 'box-none' : 'none'}
          style={[look('content', styles.content), place]}
        >
          {canDrag && !fillsWindow && (
            <GestureDetector gesture={fromHandle}>
              <ModalDragIcon onPress={tapHandle} style={look('handle')} stripStyle={look('strip')} />
            </GestureDetector>
          )}
          <GestureDetector gesture={fromPanel}>
            <View
              onLayout={({ nativeEvent }) => {
                height.value = nativeEvent.layout.height;
              }}
              style={[panel, fillsWindow && { height: tallest, maxHeight: tallest }]}
            >
              <Inside value={inside}>
                <Dragging value={dragging}>{children}</Dragging>
              </Inside>
              {closeButton && (
                <ModalCloseButton
                  onPress={() => busy || (typeof closeButton === 'function' ? closeButton() : close())}
                />
              )}
              <WhileArriving />
            </View>
          </GestureDetector>
        </Animated.View>
        {busy && <Busy />}
      </Room>
    </GestureHandlerRootView>
  );
}

const raised: ViewStyle = {
  flexShrink: 1,
  backgroundColor: colours.paper,
  shadowColor: colours.shadow,
  shadowOffset: { width: 0, height: -4 },
  shadowOpacity: 0.1,
  shadowRadius: 8,
  elevation: 6,
  // Elsewhere a clipped view still casts its shadow.
  overflow: Platform.OS === 'ios' ? 'visible' : 'hidden',
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1000, elevation: 6, ...unscrolled },
  gone: { display: 'none' },
  foot: { flex: 1, justifyContent: 'flex-end' },
  middle: { flex: 1, justifyContent: 'center' },
  outside: { ...StyleSheet.absoluteFill, cursor: 'auto' },
  content: { maxHeight: '100%' },
  panel: { ...raised, borderTopLeftRadius: 35, borderTopRightRadius: 35 },
  card: { ...raised, borderRadius: 24 },
});
