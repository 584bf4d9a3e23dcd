import { useVideoPlayer, type VideoContentFit, VideoView } from 'expo-video';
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
    if (!paused) player.play();
  });
  return <VideoView player={player} nativeControls={false} contentFit={contentFit} style={style} />;
}
