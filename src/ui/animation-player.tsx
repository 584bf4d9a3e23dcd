import { useCallback, useEffect, useImperativeHandle, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { AnimationPlayerHandle, PlayerProps } from '@/platform/animation-player/contract';
import { loadedLater } from './loaded-later';

export type { AnimationPlayerHandle };

export type AnimationPlayerProps = Omit<PlayerProps, 'loop' | 'autoPlay'> & {
  /** True unless given. */
  loop?: boolean;
  /** True unless given. */
  autoPlay?: boolean;
  style?: StyleProp<ViewStyle>;
  /** What it shows, for a screen reader; without it the animation is decoration. */
  label?: string;
};

/** Stands in where the player can't be loaded: whoever waits for the end goes on. */
function NoPlayer({ ref, autoPlay, loop, onEnd }: PlayerProps) {
  const end = useCallback(() => {
    if (!loop) setTimeout(() => onEnd?.());
  }, [loop, onEnd]);
  useEffect(() => {
    if (autoPlay) end();
  }, [autoPlay, end]);
  useImperativeHandle(ref, () => ({ play: end, pause: () => {}, reset: () => {} }));
  return null;
}

const Player = loadedLater<PlayerProps>(async () => {
  try {
    return (await import('@/platform/animation-player')).default;
  } catch (cause) {
    console.warn('The animation player could not be loaded', cause);
    return NoPlayer;
  }
});

/** Plays a vector animation. The player is loaded when the first one is drawn; what it is told before that, it does then. */
export function AnimationPlayer({ ref, loop = true, autoPlay = true, style, label, ...rest }: AnimationPlayerProps) {
  const player = useRef<AnimationPlayerHandle>(null);
  const early = useRef<((player: AnimationPlayerHandle) => void) | null>(null);

  useImperativeHandle(ref, () => {
    const step = (run: (player: AnimationPlayerHandle) => void) => {
      if (player.current) run(player.current);
      else early.current = run;
    };
    return {
      play: (from, to) => step((player) => player.play(from, to)),
      pause: () => step((player) => player.pause()),
      reset: () => step((player) => player.reset()),
    };
  }, []);

  const arrived = useCallback((arrival: AnimationPlayerHandle | null) => {
    player.current = arrival;
    if (!arrival) return;
    early.current?.(arrival);
    early.current = null;
  }, []);

  return (
    <View style={style} role={label ? 'img' : undefined} aria-label={label} aria-hidden={!label}>
      <Player {...rest} ref={arrived} loop={loop} autoPlay={autoPlay} />
    </View>
  );
}
