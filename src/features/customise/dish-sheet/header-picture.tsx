import { Animated, StyleSheet, View, type ViewStyle } from 'react-native';
import { configured, isExactlyTrue, isNotFalse, themed } from '@/core/theme';
import { ifShown, notched } from '@/features/customise/theme-keys';
import { DishPhoto } from '@/ui/dish-photo';
import { usePictureHeight } from '@/ui/low-window';
import { memo } from '@/ui/redraw';

const frameTheme = notched('product_modal,image,container', '_iphone_x');

export const pictureFit = () => (configured<string>('product,resize_mode', '') === 'contain' ? 'contain' : 'cover');

/** The dish's picture, in a frame of its host's. */
export const DishPicture = ({ image, fit }: { image: string; fit: 'contain' | 'cover' }) => (
  <DishPhoto
    uri={image}
    contentFit={fit}
    style={themed('product_modal,image,image', styles.picture)}
    spinnerStyle={themed('product_modal,image,loader,icon')}
  />
);

type HeaderProps = { image: string; scrollY: Animated.Value };

/** Behind what scrolls: it goes up with it, and grows when that is pulled down. */
export const HeaderPicture = memo(function HeaderPicture({ image, scrollY }: HeaderProps) {
  const height = usePictureHeight();
  const frame = ifShown([{ height }, themed(frameTheme, styles.frame)]);
  const grows = isNotFalse('product,enable_image_scale');
  const way = isExactlyTrue('product,enable_image_parallax') ? 200 : 600;
  const follow = (inputRange: number[], outputRange: number[]) =>
    scrollY.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  const translateY = follow([-800, 0, way], [grows ? 200 : 800, 0, -way]);
  const scale = follow([-800, 0], [grows ? 3.5 : 1, 1]);
  return (
    <>
      <Animated.View
        style={[themed('product_modal,image,container_extra', styles.above), { transform: [{ translateY }] }]}
      />
      {frame && (
        <Animated.View style={[frame, { transform: [{ translateY }, { scale }] }]}>
          <DishPicture image={image} fit={pictureFit()} />
        </Animated.View>
      )}
    </>
  );
});

/** The head of what scrolls: a window on the picture, or a block in its place. */
export function PictureRoom({ hasPicture }: { hasPicture: boolean }) {
  const height = usePictureHeight();
  return hasPicture ? (
    <View style={[{ height }, themed<ViewStyle>(frameTheme), styles.clear]} />
  ) : (
    <View style={themed(notched('product_modal,image,empty_container', '_iphone_x'), styles.empty)} />
  );
}

const across = { position: 'absolute', left: 0, right: 0 } as const;

const styles = StyleSheet.create({
  above: { ...across, top: -250, height: 250 },
  frame: { ...across, top: 0, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  clear: { opacity: 0 },
  empty: { height: 800, marginTop: -670 },
});
