import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { inStacks, openScenes, type Route } from '@/core/navigation/routes';
import { WhileArriving } from '@/ui/arriving';
import { unpainted } from '@/ui/look';
import type { RouterProps } from './contract';
import { StackedScenes } from './scene';

/** The open scenes, one over the other. The library that moves them on phones weighs more than the whole start. */
export function BrowserRouter({ scenes }: RouterProps) {
  const routes = useSyncExternalStore(openScenes.subscribe, openScenes.get);
  useFocusOfScenes(routes[routes.length - 1]);
  return inStacks(routes).map((stacked, position, { length }) => (
    <View key={stacked.scene.key} style={[styles.stacked, position < length - 1 && styles.covered]}>
      <StackedScenes {...stacked} scenes={scenes} isInFront={position === length - 1} />
      <Arrival isFirst={position === 0} isInFront={position === length - 1} />
    </View>
  ));
}

/** A scene arrives when it comes back too: a double tap on a Back would close two. No tap leads to the app's start. */
function Arrival({ isFirst, isInFront }: { isFirst: boolean; isInFront: boolean }) {
  const [isStart, setIsStart] = useState(isFirst);
  if (isStart && !isInFront) setIsStart(false);
  return isInFront && !isStart && <WhileArriving />;
}

const focusIn = new WeakMap<Route, Element | null>();

/** A scene that comes back has the keyboard where it was. A browser drops the focus from what gets hidden. */
function useFocusOfScenes(top: Route) {
  useEffect(() => openScenes.subscribe(() => focusIn.set(top, document.activeElement)), [top]);
  useLayoutEffect(() => (focusIn.get(top) as HTMLElement | null)?.focus?.({ preventScroll: true }), [top]);
}

const styles = StyleSheet.create({
  stacked: { ...StyleSheet.absoluteFill },
  // Its lists keep their places, and the frames of the scene in front don't go through it.
  covered: { ...unpainted, ...({ contentVisibility: 'hidden' } as object) },
});
