import { Animated, Platform, StyleSheet, View } from 'react-native';
import type { Site } from '@/core/model/site';
import { configured, isExactlyTrue, themed, themeImage } from '@/core/theme';
import type { HeaderMotion } from '@/features/menu/category-list/header-motion';
import { StatusHeader } from '@/features/menu/status-header/status-header';
import { Blur } from '@/ui/blur';
import { colours } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { useServerTime } from '@/ui/server-time';
import { byDevice, statusDrop } from './heights';

type MenuHeaderProps = {
  site: Site | undefined;
  motion: HeaderMotion;
  headerHeight: number;
  categoryHeaderHeight: number;
  isKiosk: boolean;
  openOrderSetup: () => void;
};

/** The brand, and how and where the customer orders. What lies behind it appears once the list scrolls. */
export function MenuHeader({
  site,
  motion,
  headerHeight,
  categoryHeaderHeight,
  isKiosk,
  openOrderSetup,
}: MenuHeaderProps) {
  const serverTime = useServerTime();
  const drop = statusDrop();
  const logo = themeImage('logo');
  return (
    <View pointerEvents="box-none" style={themed('menu,header,container', styles.header)}>
      <Animated.View
        pointerEvents="none"
        style={[
          themed(['menu,header,overlay,container', 'menu,header,overlay,android_blur'], styles.backdrop),
          { opacity: motion.backdropOpacity, transform: [{ translateY: motion.backdrop }] },
        ]}
      >
        <Blur
          tint={configured('menu,header,blur_type', 'light')}
          intensity={15}
          style={themed('menu,header,overlay,blur', styles.blur)}
        />
      </Animated.View>
      <View
        pointerEvents="box-none"
        style={[styles.column, { minHeight: headerHeight - drop, marginTop: drop, marginHorizontal: -drop }]}
      >
        {logo && (
          <Animated.View
            pointerEvents="none"
            style={!isExactlyTrue('menu,header,drag_down') && { transform: [{ translateY: motion.logo }] }}
          >
            <Picture source={logo} contentFit="contain" style={themed('menu,header,logo_image', styles.logo)} />
          </Animated.View>
        )}
        {!isKiosk && (
          <StatusHeader site={site} serverTime={serverTime} translateY={motion.toggle} onPress={openOrderSetup} />
        )}
      </View>
      <View pointerEvents="none" style={{ height: categoryHeaderHeight }} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { position: 'absolute', top: 0, left: 0, right: 0 },
  backdrop: {
    position: 'absolute',
    // A pull past the list's top shows what lies above the header. Browsers have none, and blur nothing up there.
    top: Platform.OS === 'web' ? 0 : -400,
    bottom: 0,
    left: 0,
    right: 0,
    backgroundColor: Platform.OS === 'ios' ? undefined : 'rgba(255,255,255,0.9)',
    shadowColor: colours.shadow,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.1,
    shadowRadius: 8,
    ...(Platform.OS === 'web' && { backdropFilter: 'blur(15px)' }),
  },
  blur: { ...StyleSheet.absoluteFill },
  column: { paddingTop: byDevice(32, 20, 0), justifyContent: 'center' },
  logo: { alignSelf: 'center', width: 230, height: 70 },
});
