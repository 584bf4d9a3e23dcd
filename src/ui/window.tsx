// biome-ignore-all lint/style/noRestrictedImports: here the bars are taken off
import { useContext, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import {
  type ColorValue,
  Dimensions,
  Platform,
  type StyleProp,
  StyleSheet,
  useWindowDimensions as useWholeWindow,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import {
  initialWindowMetrics,
  SafeAreaFrameContext,
  SafeAreaInsetsContext,
  SafeAreaProvider,
} from 'react-native-safe-area-context';
import { Watched } from '@/core/lifetime/watched';
import { themed } from '@/core/theme';
import { useInView } from './in-view';
import { colours } from './look';
import { useNewTheme } from './redraw';

const noBars = { top: 0, right: 0, bottom: 0, left: 0 };

/** What the system's bars and the camera take of the window. On iOS each screen leaves room for them itself. */
function useBars() {
  const insets = useContext(SafeAreaInsetsContext);
  return (Platform.OS !== 'ios' && insets) || noBars;
}

/** The size of the part of the window that the app draws in. */
export function useWindowDimensions() {
  const reported = useWholeWindow();
  const measured = useContext(SafeAreaFrameContext);
  // Android reports a window with or without its bars, by its version; a browser measures its own only once.
  const { width, height } = (Platform.OS === 'android' && measured) || reported;
  const { top, right, bottom, left } = useBars();
  return { width: width - left - right, height: height - top - bottom };
}

/** The colours that what is on the screen asks for behind a bar: the last one holds. */
const grounds = () => new Watched<ReadonlyMap<object, ColorValue>>(new Map());

const aboveApp = grounds();
const belowApp = grounds();

function useGround(grounds: typeof aboveApp, colour: ColorValue | undefined) {
  const [asker] = useState(() => ({}));
  useLayoutEffect(() => {
    const next = new Map(grounds.get());
    if (colour) next.set(asker, colour);
    else next.delete(asker);
    grounds.set(next);
  }, [grounds, asker, colour]);
  useLayoutEffect(
    () => () => grounds.set(new Map([...grounds.get()].filter(([each]) => each !== asker))),
    [grounds, asker],
  );
}

/** Colours the strip behind the status bar, which Android and browsers leave to the app. */
export const useGroundAbove = (colour: ColorValue) => useGround(aboveApp, colour);

/** Lets what stands at the foot reach down behind the system's buttons, in its own colour, while it is in view. */
export function useGroundBelow(foot: StyleProp<ViewStyle>) {
  const isInView = useInView();
  useGround(belowApp, isInView ? StyleSheet.flatten(foot)?.backgroundColor : undefined);
}

const useLastGround = (grounds: typeof aboveApp) =>
  [...useSyncExternalStore(grounds.subscribe, grounds.get).values()].at(-1);

/** Keeps the app clear of the system's bars, however the device is turned, and draws the ground behind them. */
export const AppWindow = (props: ViewProps) => (
  <SafeAreaProvider
    initialMetrics={initialWindowMetrics ?? { insets: noBars, frame: { x: 0, y: 0, ...Dimensions.get('window') } }}
  >
    <BetweenBars {...props} />
  </SafeAreaProvider>
);

function BetweenBars(props: ViewProps) {
  useNewTheme();
  const { top, right, bottom, left } = useBars();
  return (
    <View
      style={[
        themed('container_bg', styles.whole),
        { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left },
      ]}
    >
      <View style={[styles.above, { height: top, backgroundColor: useLastGround(aboveApp) }]} />
      <View style={[styles.below, { height: bottom, backgroundColor: useLastGround(belowApp) }]} />
      <View {...props} style={styles.between} />
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1, backgroundColor: colours.ground },
  above: { position: 'absolute', top: 0, left: 0, right: 0 },
  below: { position: 'absolute', bottom: 0, left: 0, right: 0 },
  // What waits below the window stays out of sight.
  between: { flex: 1, overflow: 'hidden' },
});
