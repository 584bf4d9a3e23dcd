import { startTransition, useEffect, useLayoutEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { store } from '@/core/state/store';
import { InView } from '@/ui/in-view';
import { loadSheets } from '@/ui/sheet';
import { openingFor } from './customise-item';
import { DishSheet } from './dish-sheet/dish-sheet';
import { adding } from './mode';

/** Milliseconds that the first screen has to itself. */
const quiet = 1000;

const unreported = { ...adding, reports: false };
const nothing = () => {};

/**
 * A browser takes three times as long over its first sheet as over the later ones. So one is drawn out of sight before
 * anyone waits for it, and is gone again before the next frame.
 */
export function Rehearsal() {
  const [isOn, setOn] = useState(false);
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const timer = setTimeout(() => loadSheets().then(() => startTransition(() => setOn(true))), quiet);
    return () => clearTimeout(timer);
  }, []);
  useLayoutEffect(() => {
    if (isOn) setOn(false);
  }, [isOn]);

  const products = isOn ? store.getState().menu.flatMap(({ products }) => products ?? []) : [];
  const product = products.find(({ modifiers }) => modifiers?.length);
  if (!product) return null;
  return (
    <View aria-hidden style={styles.unseen}>
      <InView when={false}>
        <DishSheet {...openingFor({ product })} mode={unreported} write={nothing} close={nothing} />
      </InView>
    </View>
  );
}

const styles = StyleSheet.create({ unseen: { display: 'none' } });
