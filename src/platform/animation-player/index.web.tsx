import lottie, { type AnimationItem } from 'lottie-web/build/player/lottie_light';
import { useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { PlayerProps } from './contract';
import { tinted } from './tint';

export default function Player({ ref, source, loop, autoPlay, colors, onEnd }: PlayerProps) {
  const box = useRef<View>(null);
  const animation = useRef<AnimationItem>(null);
  /** What was asked for before the document had come. */
  const early = useRef<((player: AnimationItem) => void) | null>(null);
  const ended = useRef(onEnd);
  ended.current = onEnd;
  const tints = JSON.stringify(colors ?? []);

  useEffect(() => {
    let wanted = true;
    const start = (document: object) => {
      if (!wanted) return;
      const player = lottie.loadAnimation({
        container: box.current as unknown as Element,
        renderer: 'svg',
        loop,
        autoplay: autoPlay,
        // The player writes into the document it is given.
        animationData: JSON.parse(JSON.stringify(tinted(document, JSON.parse(tints)))),
      });
      player.addEventListener('complete', () => ended.current?.());
      animation.current = player;
      early.current?.(player);
      early.current = null;
    };
    if ('uri' in source) {
      fetch(String(source.uri))
        .then((reply) => reply.json())
        .then(start)
        .catch((cause) => {
          console.warn('An animation could not be loaded', source.uri, cause);
          if (wanted) ended.current?.();
        });
    } else start(source);
    return () => {
      wanted = false;
      animation.current?.destroy();
      animation.current = null;
    };
  }, [source, loop, autoPlay, tints]);

  useImperativeHandle(ref, () => {
    const step = (run: (player: AnimationItem) => void) => {
      if (animation.current) run(animation.current);
      else early.current = run;
    };
    return {
      play: (from, to) =>
        step((player) => {
          if (from === undefined) player.goToAndPlay(0, true);
          else player.playSegments([from, to ?? player.totalFrames], true);
        }),
      pause: () => step((player) => player.pause()),
      reset: () => step((player) => player.goToAndStop(0, true)),
    };
  }, []);

  return <View ref={box} style={{ width: '100%', height: '100%' }} />;
}
