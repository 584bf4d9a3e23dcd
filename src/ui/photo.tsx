import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { configured } from '@/core/theme';
import { Icon } from './icon';
import { colours, radius } from './look';
import { Motion } from './motion';
import { Picture, type PictureProps } from './picture';

type PhotoProps = Pick<PictureProps, 'style' | 'contentFit' | 'label'> & {
  /** Without one the stand-in shows at once. */
  uri: string | null | undefined;
  /** Fades in, in the middle of the photo's frame, where it is slow to come. */
  waiting?: ReactNode;
  waitingStyle?: StyleProp<ViewStyle>;
  /** Drawn after it, once it has come or failed. */
  children?: ReactNode;
  /** What stands in where it fails: the theme's icon for a dish unless given. */
  icon?: string;
  iconSize?: number;
};

/** Those that were shown before come at once: no sign of waiting flashes up for them. */
const shown = new Set<string>();

/** Milliseconds after which a picture counts as slow. */
const slowAfter = 500;

/** A picture of a dish, a category or a store, which may be slow or never come. */
export function Photo({ uri, waiting, waitingStyle, children, icon, iconSize = 36, ...picture }: PhotoProps) {
  // A list hands its rows on to other dishes, so what is known names its picture.
  const [known, setKnown] = useState<{ uri: string; is: 'slow' | 'there' | 'lost' }>();
  const is = known?.uri === uri ? known?.is : undefined;
  const isSettled = !uri || is === 'lost' || shown.has(uri);

  const isAwaited = !isSettled && Boolean(waiting);
  useEffect(() => {
    if (!uri || !isAwaited) return;
    const timer = setTimeout(() => shown.has(uri) || setKnown({ uri, is: 'slow' }), slowAfter);
    return () => clearTimeout(timer);
  }, [uri, isAwaited]);

  const keep = (uri: string) => {
    shown.add(uri);
    // Most of a list's pictures come in the middle of a swipe, and nothing else changes with them.
    if (!isSettled && (is === 'slow' || children)) setKnown({ uri, is: 'there' });
  };
  return (
    <>
      {!isSettled && is === 'slow' && (
        <Motion movement="fadeIn" duration={500} style={[styles.waiting, waitingStyle]}>
          {waiting}
        </Motion>
      )}
      {!uri || is === 'lost' ? (
        <View style={[styles.standIn, picture.style]}>
          <Icon
            name={icon ?? configured('product,icon_name', 'soup')}
            size={iconSize}
            weight="light"
            color={colours.inkFaint}
          />
        </View>
      ) : (
        <Picture {...picture} uri={uri} onLoad={() => keep(uri)} onError={() => setKnown({ uri, is: 'lost' })} />
      )}
      {isSettled && children}
    </>
  );
}

const styles = StyleSheet.create({
  waiting: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  standIn: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
});
