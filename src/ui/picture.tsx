import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';

export type PictureSource = number | { uri?: string | null } | null;

export type PictureProps = {
  source?: PictureSource;
  /** The address, in place of `source`. */
  uri?: string | null;
  /** Gives the picture its place, which it keeps while it loads and where it fails. */
  style?: StyleProp<ImageStyle>;
  /** "cover" unless given. */
  contentFit?: 'cover' | 'contain' | 'fill' | 'none' | 'scale-down';
  /** What it shows, for a screen reader; without it the picture is decoration. */
  label?: string;
  /** How long it fades in, in milliseconds. */
  fade?: number;
  onLoad?: (size: { width: number; height: number }) => void;
  onError?: () => void;
};

/** An image that keeps its place while it loads. */
export function Picture({ source, uri, label, fade = 200, onLoad, onError, ...rest }: PictureProps) {
  const address = uri || (typeof source === 'object' ? source?.uri : source) || null;
  return (
    <Image
      {...rest}
      source={address}
      // In a list that reuses its rows, none shows the last picture while it loads.
      recyclingKey={address === null ? null : String(address)}
      alt={label ?? ''}
      accessible={Boolean(label)}
      transition={fade}
      onLoad={onLoad && (({ source }) => onLoad({ width: source.width, height: source.height }))}
      onError={onError}
    />
  );
}
