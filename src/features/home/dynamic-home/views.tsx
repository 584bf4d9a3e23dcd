import type { ComponentType } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { Header } from '@/ui/header';
import { OutlineText } from '@/ui/outline-text';
import { Picture, type PictureProps } from '@/ui/picture';
import { statusBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { HomeCarousel } from './home-carousel';
import { Video } from './later-video';

const SafeAreaView = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[style, statusBarHeight > 0 && styles.belowStatusBar]} />
);

// The data says how a picture fills its place in React Native's own words.
const fits: Record<string, PictureProps['contentFit']> = { stretch: 'fill', center: 'none', contain: 'contain' };

type Media = { source?: { uri?: string }; resizeMode?: string };

type ImageProps = Media & { accessibilityLabel?: string; style?: StyleProp<ViewStyle> };

// A picture alone doesn't stretch between the edges that a style may give it.
const Image = ({ source, resizeMode = 'cover', accessibilityLabel, style }: ImageProps) => (
  <View style={[styles.frame, style]}>
    <Picture uri={source?.uri} contentFit={fits[resizeMode]} label={accessibilityLabel} style={styles.picture} />
  </View>
);

type MovieProps = Media & { repeat?: boolean; muted?: boolean; paused?: boolean; style?: StyleProp<ViewStyle> };

const Movie = ({ source, resizeMode = 'contain', repeat, muted, paused, style }: MovieProps) =>
  source?.uri ? (
    <Video
      uri={source.uri}
      loop={repeat}
      muted={muted}
      paused={paused}
      contentFit={resizeMode === 'stretch' ? 'fill' : resizeMode === 'cover' ? 'cover' : 'contain'}
      style={style}
    />
  ) : (
    <View style={style} />
  );

/** What the data can place; any other kind is a plain view. */
const views = {
  SafeAreaView,
  Image,
  Text,
  View,
  HomeCarousel,
  Header,
  Video: Movie,
  OutlineText,
  ScrollView,
};

export const viewOf = (type: string) =>
  (Object.hasOwn(views, type) ? views[type as keyof typeof views] : View) as ComponentType<Record<string, unknown>>;

const styles = StyleSheet.create({
  belowStatusBar: { paddingTop: statusBarHeight },
  frame: { overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
