import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Milliseconds in which the second tap of a double tap comes. */
const arrival = 300;

/** The same for slow fingers: for a button that takes money, or places the order without asking more. */
export const slowDoubleTap = 700;

/** Whether what has just come stands by now. Before that a tap was meant for what it covers. */
export function useHasArrived(time = arrival) {
  const [hasArrived, setArrived] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setArrived(true), time);
    return () => clearTimeout(timer);
  }, [time]);
  return hasArrived;
}

/** Takes the taps on what holds it. A drag of that still counts. */
export const Shield = () => <View style={styles.shield} />;

export const WhileArriving = ({ time }: { time?: number }) => !useHasArrived(time) && <Shield />;

const styles = StyleSheet.create({ shield: { ...StyleSheet.absoluteFill, zIndex: 3000 } });
