import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { configured } from '@/core/theme';
import { Icon } from './icon';
import { colours, radius } from './look';
import { Picture, type PictureProps } from './picture';

type PhotoProps = Pick<PictureProps, 'style' | 'contentFit' | 'label'> & {
  /** Without one the stand-in shows at once. */
  uri: string | null | undefined;
  /** Drawn before it while it loads. */
  waiting?: ReactNode;
  /** Drawn after it, once it has come or failed. */
  children?: ReactNode;
  /** What stands in where it fails: the theme's icon for a dish unless given. */
  icon?: string;
};

/** Those that were shown before come at once: no sign of waiting flashes up for them. */
const shown = new Set<string>();

/** A picture of a dish, a category or a store, which may be slow or never come. */
export function Photo({ uri, waiting, children, icon, ...picture }: PhotoProps) {
  // A list hands its rows on to other dishes, so an outcome names its picture.
  const [outcome, setOutcome] = useState<{ uri: string; failed: boolean }>();
  const own = outcome?.uri === uri ? outcome : undefined;
  const isSettled = !uri || own !== undefined || shown.has(uri);
  const keep = (uri: string) => {
    shown.add(uri);
    if (!isSettled) setOutcome({ uri, failed: false });
  };
  return (
    <>
      {!isSettled && waiting}
      {!uri || own?.failed ? (
        <View style={[styles.standIn, picture.style]}>
          <Icon
            name={icon ?? configured('product,icon_name', 'soup')}
            size={36}
            weight="light"
            color={colours.inkFaint}
          />
        </View>
      ) : (
        <Picture {...picture} uri={uri} onLoad={() => keep(uri)} onError={() => setOutcome({ uri, failed: true })} />
      )}
      {isSettled && children}
    </>
  );
}

const styles = StyleSheet.create({
  standIn: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
});
