import { useImperativeHandle, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { configured, isTruthy } from '@/core/theme';
import type { AnimationPlayerHandle } from '@/ui/animation-player';
import { Spinner } from '@/ui/spinner';
import { BrandAnimation } from './brand-animation';

export type LoadingRingProps = {
  styles?: StyleProp<ViewStyle>;
  /** Receives what plays and pauses it. */
  setRef?: (player: AnimationPlayerHandle | null) => void;
  /** True unless given. */
  autoPlay?: boolean;
};

/** A sign of waiting inside a sheet's own content. */
export function LoadingRing({ styles: style, setRef, autoPlay = true }: LoadingRingProps) {
  const [playing, setPlaying] = useState(autoPlay);
  const pause = () => setPlaying(false);
  useImperativeHandle(setRef, () => ({ play: () => setPlaying(true), pause, reset: pause }), []);
  return (
    <View role="progressbar" aria-label="Loading" style={[styles.box, style]}>
      {isTruthy('custom_loading_animation') ? (
        <BrandAnimation playing={playing} />
      ) : (
        <Spinner size={48} color={configured('loading_screen,loader_color', '#777777')} playing={playing} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: 180, height: 180, alignItems: 'center', justifyContent: 'center' },
});
