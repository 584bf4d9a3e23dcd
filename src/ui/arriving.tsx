import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Milliseconds in which the second tap of a double tap comes. */
const arrival = 300;

/** Whether what has just come stands by now. Before that a tap was meant for what it covers. */
export function useHasArrived() {
  const [hasArrived, setArrived] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setArrived(true), arrival);
    return () => clearTimeout(timer);
  }, []);
  return hasArrived;
}

/** Takes the taps on what has just come. A drag of what holds it counts at once. */
export const WhileArriving = () => !useHasArrived() && <View style={styles.shield} />;

const styles = StyleSheet.create({ shield: { ...StyleSheet.absoluteFill, zIndex: 3000 } });
