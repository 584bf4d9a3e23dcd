import { useEffect, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { column } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { useWindowDimensions } from '@/ui/window';

type Size = { width: number; height: number };

type PictureBox = Size & { contentFit: 'cover' | 'contain' };

/** What the texts and the buttons need of a message's sheet, so that its first words are in sight at once. */
const roomForTexts = 260;

/** Lower than this, a picture shows nothing. */
const lowest = 80;

/** A message's picture is as wide as the window, or as its column; one that leaves the texts no room is cut. */
export function pictureBox(natural: Size, window: Size): PictureBox | null {
  const width = Math.min(window.width, column.maxWidth);
  const height = (natural.height * width) / natural.width;
  const highest = 0.8 * window.height - roomForTexts;
  if (!(height > 0 && height < Number.POSITIVE_INFINITY) || highest < lowest) return null;
  return height > highest ? { width, height: highest, contentFit: 'cover' } : { width, height, contentFit: 'contain' };
}

/** It takes its place once it was measured, and none where that fails. */
export function MessagePicture({ uri }: { uri: string | undefined }) {
  const [size, setSize] = useState<Size | null>(null);
  const window = useWindowDimensions();
  useEffect(() => {
    if (!uri) return;
    Image.getSize(
      uri,
      (width, height) => setSize({ width, height }),
      () => {},
    );
  }, [uri]);
  const box = size && pictureBox(size, window);
  if (!box) return null;
  const { contentFit, ...place } = box;
  return <Picture uri={uri} style={[place, styles.centred]} contentFit={contentFit} fade={300} />;
}

const styles = StyleSheet.create({ centred: { alignSelf: 'center' } });
