import { useEffect, useState } from 'react';
import { Image, StyleSheet, View, type ViewStyle } from 'react-native';
import { easeNextLayout } from '@/ui/motion/layout';
import { Picture } from '@/ui/picture';
import { Spinner } from '@/ui/spinner';
import { useWindowDimensions } from '@/ui/window';

type Size = { width: number; height: number };

/** As wide as the notice; what would be too high for the window is cropped. */
function noticePictureBox(picture: Size, window: Size): Size & { contentFit: 'cover' | 'contain' } {
  const width = window.width * 0.8 - 40;
  const height = (picture.height * width) / picture.width;
  const highest = window.height * 0.8 - 200;
  return height > highest ? { width, height: highest, contentFit: 'cover' } : { width, height, contentFit: 'contain' };
}

/** Takes its room once its size is known, and none where it can't be read. */
export function NoticePicture({ uri }: { uri: string }) {
  const [size, setSize] = useState<Size | null>(null);
  const window = useWindowDimensions();

  useEffect(() => {
    let wanted = true;
    Image.getSize(
      uri,
      (width, height) => {
        if (!wanted || !width || !height) return;
        easeNextLayout();
        setSize({ width, height });
      },
      () => {},
    );
    return () => {
      wanted = false;
    };
  }, [uri]);

  const { contentFit, ...box } = size
    ? noticePictureBox(size, window)
    : { contentFit: 'contain' as const, width: 0, height: 0 };
  return (
    <View style={[styles.box, growing, box, size && styles.known]}>
      {size && (
        <>
          <Spinner size={50} color="#777777" />
          <Picture uri={uri} contentFit={contentFit} fade={300} onError={() => setSize(null)} style={styles.picture} />
        </>
      )}
    </View>
  );
}

/** The browser's way to animate a change of layout. */
const growing = { transitionProperty: 'height, margin', transitionDuration: '300ms' } as unknown as ViewStyle;

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', borderRadius: 5 },
  known: { marginTop: -16, marginBottom: 24 },
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%', borderRadius: 5 },
});
