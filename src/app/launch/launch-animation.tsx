import { useLayoutEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { AnimationPlayer, type AnimationPlayerHandle } from '@/ui/animation-player';
import { Motion } from '@/ui/motion';
import { useWindowDimensions } from '@/ui/window';
import { launchDocument, waitingDocument } from './launch-documents';

type Props = { status: string; playing: boolean; onEnd: () => void };

/** The waiting logo, and over it the launch, which shows nothing until it plays. */
export function LaunchAnimation({ status, playing, onEnd }: Props) {
  const player = useRef<AnimationPlayerHandle>(null);
  const launch = useMemo(() => launchDocument(status), [status]);
  const waiting = useMemo(() => waitingDocument(status), [status]);
  const window = useWindowDimensions();
  // As wide as the window, and wider where it would not reach from top to bottom.
  const width = Math.max(window.width, ((window.height + 10) * launch.w) / launch.h);

  useLayoutEffect(() => {
    if (playing) player.current?.play(60, launch.op);
  }, [playing, launch]);

  return (
    <>
      {!playing && (
        <Motion movement="zoomIn" duration={500}>
          <AnimationPlayer source={waiting} style={styles.waiting} />
        </Motion>
      )}
      <View style={styles.launch}>
        <AnimationPlayer
          ref={player}
          source={launch}
          loop={false}
          autoPlay={false}
          onEnd={onEnd}
          style={{ width, height: (width * launch.h) / launch.w }}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  waiting: { width: 200, height: 200 },
  launch: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
