import { useVideoPlayer, type VideoContentFit, VideoView } from 'expo-video';
import { useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type VideoProps = {
  uri: string;
  /** Begins again at its end. */
  loop?: boolean;
  /** Browsers let only silent videos begin by themselves. */
  muted?: boolean;
  paused?: boolean;
  /** "contain" unless given. */
  contentFit?: VideoContentFit;
  style?: StyleProp<ViewStyle>;
};

/** A video that plays by itself, without controls. */
export function Video({ uri, loop = false, muted = false, paused = false, contentFit, style }: VideoProps) {
  const player = useVideoPlayer(uri, (player) => {
    player.loop = loop;
    player.muted = muted;
  });
  // In a browser the player only moves a video that is on the page.
  useEffect(() => {
    if (!paused) player.play();
  }, [player, paused]);
  return <VideoView player={player} nativeControls={false} playsInline contentFit={contentFit} style={style} />;
}
