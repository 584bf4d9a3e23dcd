import { Animated, StyleSheet } from 'react-native';
import { configured, themed } from '@/core/theme';
import { DishPhoto } from '@/ui/dish-photo';
import { colours } from '@/ui/look';

export const pictureHeight = 250;

/** The group's picture behind what scrolls: it goes up with it, and grows when it is pulled down. */
export function GroupPicture({ image, scrollY }: { image: string; scrollY: Animated.Value }) {
  const isSlower = configured<unknown>(
    'product_group,enable_image_parallax',
    configured<unknown>('product,enable_image_parallax', false),
  );
  const follow = (inputRange: number[], outputRange: number[]) =>
    scrollY.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  const transform = [
    { translateY: follow([-800, 0, pictureHeight], [200, 0, isSlower === true ? -200 : -pictureHeight]) },
    { scale: follow([-800, 0], [3.5, 1]) },
  ];
  return (
    <Animated.View
      style={[
        themed(['product_modal,image,container', 'product_group_modal,image,container'], styles.area),
        { transform },
      ]}
    >
      <DishPhoto
        uri={image}
        style={themed(['product_modal,image,image', 'product_group_modal,image,image'], styles.picture)}
        spinnerStyle={themed(['product_modal,image,loader,icon', 'product_group_modal,image,loader,icon'])}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  area: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: pictureHeight,
    overflow: 'hidden',
    backgroundColor: colours.tint,
  },
  picture: { width: '100%', height: '100%' },
});
