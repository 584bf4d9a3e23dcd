import { useDeferredValue, useEffect, useRef } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { CrashBoundary } from '@/ui/crash-boundary';
import { InView } from '@/ui/in-view';
import { LoadingScreen } from '@/ui/loader';
import { unpainted } from '@/ui/look';
import { useNativeDriver } from '@/ui/motion/native-driver';

type TabPageProps = {
  isSelected: boolean;
  /** Drawn with the home itself; the others follow as soon as there is time. */
  isFirst: boolean;
  children: React.ReactNode;
};

/** A page of the home. It stays as it was while another one is in view. */
export function TabPage({ isSelected, isFirst, children }: TabPageProps) {
  const isReady = useDeferredValue(true, isFirst);
  const opacity = useRef(new Animated.Value(isFirst ? 1 : 0)).current;

  useEffect(() => {
    if (!isSelected) return opacity.setValue(0);
    Animated.timing(opacity, { toValue: 1, duration: 180, useNativeDriver }).start();
  }, [isSelected, opacity]);

  return (
    <Animated.View
      role="tabpanel"
      aria-hidden={!isSelected}
      pointerEvents={isSelected ? 'auto' : 'none'}
      style={[styles.page, { opacity }, !isSelected && unpainted]}
    >
      <InView when={isSelected}>
        <CrashBoundary fatal={isSelected}>{isReady ? children : isSelected && <LoadingScreen />}</CrashBoundary>
      </InView>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  page: { ...StyleSheet.absoluteFill },
});
