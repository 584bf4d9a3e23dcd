import LottieView, { type LottieViewProps } from 'lottie-react-native';
import { useImperativeHandle, useRef } from 'react';
import type { PlayerProps } from './contract';

export default function Player({ ref, source, loop, autoPlay, colors, onEnd }: PlayerProps) {
  const view = useRef<LottieView>(null);
  useImperativeHandle(ref, () => ({
    play: (from, to) => view.current?.play(from, to),
    pause: () => view.current?.pause(),
    reset: () => view.current?.reset(),
  }));
  return (
    <LottieView
      ref={view}
      source={source as LottieViewProps['source']}
      loop={loop}
      autoPlay={autoPlay}
      colorFilters={colors?.map(({ layer, color }) => ({ keypath: layer, color }))}
      onAnimationFinish={(cancelled) => !cancelled && onEnd?.()}
      onAnimationFailure={onEnd}
      style={{ width: '100%', height: '100%' }}
    />
  );
}
