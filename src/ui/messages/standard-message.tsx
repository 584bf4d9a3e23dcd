import { useEffect, useState } from 'react';
import { Dimensions, Image, StyleSheet } from 'react-native';
import { type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { type MessageSheetProps, messageThemes, squareCorners } from './message-sheet';
import { type PictureBox, pictureBox } from './picture-box';

/** The place that the picture takes; null until it was measured, and where that fails. */
function usePictureBox(address?: string) {
  const [box, setBox] = useState<PictureBox | null>(null);
  useEffect(() => {
    if (!address) return;
    Image.getSize(
      address,
      (width, height) => setBox(pictureBox({ width, height }, Dimensions.get('window'))),
      () => {},
    );
  }, [address]);
  return box;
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
  title: { marginTop: 32, lineHeight: 30 },
  body: { ...type.body, marginTop: 12, marginHorizontal: 25, marginBottom: 16, textAlign: 'center' },
});
