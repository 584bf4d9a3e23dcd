/*
 * Picks theme paths by the signed-in customer's status level, and draws the backdrop and the close
 * button of the screens that use them. `useLevel` reads the level from the store and hands back
 * two path builders, which both components share.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import type { ThemeKeyPath } from '@/core/model/theme';
import type { AppState } from '@/core/state/app-state';
import { configured, themed } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours } from '@/ui/look';
import { Picture, type PictureSource } from '@/ui/picture';
import { StatusBarLook } from '@/ui/status-bar';
import { Touchable } from '@/ui/touchable';

// A brand may dress some screens by the customer's status level.

/** `atLevel('menu,container')` is "menu,container_2" for a customer of level 2, and nothing for a guest. */
export function useLevel() {
  const level = useSelector(({ user }: AppState) => (user ? user.status_id : undefined));
  const atLevel = (path: ThemeKeyPath) => (level ? [`${path}_${level}`] : []);
  // For level 2, `withLevel('menu,container')` gives the general path and then "menu,container_2".
  // Without a level, for a guest or a falsy `status_id`, only the general path is left.
  return { atLevel, withLevel: (path: ThemeKeyPath) => [path, ...atLevel(path)] };
}

/** What lies behind such a screen, and the status bar over it. */
export function LevelBackdrop({ picture }: { picture: PictureSource }) {
  const { atLevel, withLevel } = useLevel();
  // `atLevel` gives one path or none, so the first result is that level's setting, or `undefined`
  // for a guest. No general path is tried here, unlike in `withLevel`.
  const ofBar = (key: string) => atLevel(`account,status_bar,${key}`).map((path) => configured(path, undefined))[0];
  return (
    <View style={themed(withLevel('account_modal,background,container'), styles.ground)}>
      <StatusBarLook of="account" barStyle={ofBar('style')} background={ofBar('background')} />
      {picture && <Picture source={picture} style={themed('account_modal,background,image', styles.picture)} />}
    </View>
  );
}

/**
 * The theme's style comes after `style` and wins where both set the same thing, the default
 * circle's position included.
 */
export function LevelCloseButton({ onPress, style }: { onPress: () => void; style: StyleProp<ViewStyle> }) {
  const { withLevel } = useLevel();
  return (
    <Touchable
      label="Close"
      onPress={onPress}
      hitSlop={20}
      style={[style, themed(withLevel('status_levels,back_button,container'), styles.circle)]}
    >
      <Icon
        name="times"
        weight="light"
        size={18}
        color={colours.ink}
        style={themed(withLevel('status_levels,back_button,icon'))}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, backgroundColor: '#000000' },
  picture: { width: '100%', height: '100%' },
  circle: {
    position: 'absolute',
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.ground,
  },
});
