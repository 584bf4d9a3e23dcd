import { useEffect, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { useWindowDimensions } from '@/ui/window';
import { type MessageSheetProps, messageThemes, squareCorners } from './message-sheet';

type Size = { width: number; height: number };

type PictureBox = Size & { contentFit: 'cover' | 'contain' };

/** A message's picture is as wide as the window, and leaves room for the texts: a taller one is cut. */
export function pictureBox(natural: Size, window: Size): PictureBox | null {
  const height = (natural.height * window.width) / natural.width;
  if (!(height > 0 && height < Number.POSITIVE_INFINITY)) return null;
  const highest = 0.8 * window.height - 200;
  return height > highest
    ? { width: window.width, height: highest, contentFit: 'cover' }
    : { width: window.width, height, contentFit: 'contain' };
}

/** The place that the picture takes; null until it was measured, and where that fails. */
function usePictureBox(address?: string) {
  const [size, setSize] = useState<Size | null>(null);
  const window = useWindowDimensions();
  useEffect(() => {
    if (!address) return;
    Image.getSize(
      address,
      (width, height) => setSize({ width, height }),
      () => {},
    );
  }, [address]);
  return size && pictureBox(size, window);
}

export function StandardMessage({ message, sheet, onClosed, children }: MessageSheetProps) {
  const box = usePictureBox(message.message_image);
  return (
    <Sheet ref={sheet} onClosed={onClosed} styles={{ panel: squareCorners }} themes={messageThemes}>
      <Sheet.Body>
        {box && (
          <Picture
            uri={message.message_image}
            style={{ width: box.width, height: box.height }}
            contentFit={box.contentFit}
            fade={300}
          />
        )}
        <Sheet.Title style={styles.title}>{message.message_title}</Sheet.Title>
        <Text style={styles.body}>{message.message_body}</Text>
      </Sheet.Body>
      {children}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: space.huge, lineHeight: 30 },
  body: { ...type.body, marginTop: space.medium, marginHorizontal: 25, marginBottom: space.large, textAlign: 'center' },
});
