/*
 * Draws a bordered bar whose inner view fills a share of the width, and gives assistive technology
 * the same percentage that sets that width.
 */
import { StyleSheet, View } from 'react-native';
import { colours, radius } from '@/ui/look';

/** Full at 1. */
export function ProgressBar({ progress, color, label }: { progress: number; color: string; label: string }) {
  // Whole percents, capped at 100: 0.456 gives 46 and 1.2 gives 100.
  const percent = Math.round(Math.min(progress, 1) * 100);
  return (
    <View role="progressbar" aria-label={label} aria-valuenow={percent} style={styles.bar}>
      <View style={{ flex: 1, width: `${percent}%`, backgroundColor: color }} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    height: 10,
    borderWidth: 1,
    borderColor: colours.ink,
    borderRadius: radius.round,
    overflow: 'hidden',
  },
});
