import { useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { navigation } from '@/core/navigation';
import { useNewest } from '@/ui/newest';
import { dragHandlers } from './slide';

/** The strip at the left of a screen from which the account is pulled out. `open` lays its scene as the drag begins. */
export function AccountEdge({ open }: { open: () => void }) {
  const newest = useNewest(open);
  const [drag] = useState(() =>
    dragHandlers({ from: 'shut', begun: () => newest.current(), shut: () => navigation.leave('account') }),
  );
  return <View aria-hidden collapsable={false} {...drag} style={styles.edge} />;
}

const styles = StyleSheet.create({
  edge: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: 20,
    // A browser would take the drag for a scroll, or for its own way back.
    ...({ touchAction: 'none', userSelect: 'none' } as ViewStyle),
  },
});
