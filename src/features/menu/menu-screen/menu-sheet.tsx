import { useEffect, useRef, useState } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { isExactlyTrue, themed, themeImage } from '@/core/theme';
import { Shield } from '@/ui/arriving';
import { useCovering } from '@/ui/covering';
import { InView } from '@/ui/in-view';
import { colours, unpainted, unscrolled } from '@/ui/look';
import { wantsLessMotion } from '@/ui/motion/calm';
import { useNativeDriver } from '@/ui/motion/native-driver';
import { Picture } from '@/ui/picture';
import { ModalDragIcon } from '@/ui/sheet/modal-drag-icon';
import { useWindowDimensions } from '@/ui/window';
import { roomAbove } from './heights';
import { rim } from './rim';

type MenuSheetProps = {
  open: boolean;
  /** Asks the owner of `open` to close it. */
  close: () => void;
  children: React.ReactNode;
};

/** The menu as a sheet over the welcome screen. Closed, it stays as it is below the window, ready to come at once. */
export function MenuSheet({ open, close, children }: MenuSheetProps) {
  const { height } = useWindowDimensions();
  const box = useRef<View>(null);
  const presence = useRef(new Animated.Value(0)).current;
  const [place, setPlace] = useState<'away' | 'moving' | 'open'>('away');
  useCovering(box, close, open);

  const cameOnce = useRef(false);
  useEffect(() => {
    if (open) setPlace('moving');
    else if (!cameOnce.current) return;
    cameOnce.current = true;
    const move = Animated.timing(presence, {
      toValue: open ? 1 : 0,
      duration: 300,
      useNativeDriver,
    });
    move.start(({ finished }) => {
      if (!finished) return;
      setPlace(open ? 'open' : 'away');
    });
    return () => move.stop();
  }, [open, presence]);

  const background = isExactlyTrue('branding_images,menu_background') && themeImage('menu_background');
  const slide = presence.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  return (
    <View
      aria-hidden={!open}
      pointerEvents={open ? 'box-none' : 'none'}
      style={[themed('content_modal,screen_container_modal', styles.layer), place === 'away' && !open && unpainted]}
    >
      <Animated.View style={[themed('content_modal,modal_background', styles.backdrop), { opacity: presence }]}>
        <Pressable aria-hidden tabIndex={-1} onPress={close} style={styles.outside} />
      </Animated.View>
      {background && (
        <Animated.View
          pointerEvents="none"
          style={[themed('menu,header,background,container', styles.outside), { opacity: presence }]}
        >
          <Picture source={background} style={themed('menu,header,background,image', styles.picture)} />
        </Animated.View>
      )}
      <Animated.View
        ref={box}
        role="dialog"
        aria-modal
        aria-label="Menu"
        tabIndex={-1}
        pointerEvents="box-none"
        style={[styles.content, wantsLessMotion() ? { opacity: presence } : { transform: [{ translateY: slide }] }]}
      >
        <ModalDragIcon onPress={close} style={themed(['content_modal,drag_icon', 'product_modal,drag_icon'])} />
        <View
          style={[
            themed(
              ['content_modal,content_container_modal', 'product_modal,container', 'menu,modal,container'],
              styles.panel,
            ),
            rim(),
          ]}
        >
          <InView when={open}>{children}</InView>
        </View>
      </Animated.View>
      {/* Of a quick double tap that opens it, the second one does nothing. */}
      {open && place !== 'open' && <Shield />}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden', zIndex: 10, ...unscrolled },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.3)' },
  outside: { ...StyleSheet.absoluteFill, cursor: 'auto' },
  picture: { flex: 1 },
  content: { flex: 1, justifyContent: 'flex-end', outlineWidth: 0 },
  panel: {
    height: '85%',
    overflow: 'hidden',
    ...unscrolled,
    paddingTop: roomAbove(true),
    borderTopLeftRadius: 35,
    borderTopRightRadius: 35,
    backgroundColor: colours.paper,
    boxShadow: '0 -4px 24px rgba(0,0,0,0.12)',
  },
});
