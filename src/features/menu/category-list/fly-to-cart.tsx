import { useImperativeHandle, useState } from 'react';
import { Animated, Dimensions, Easing, StyleSheet, View } from 'react-native';
import type { Product } from '@/core/model/menu';
import { roomAbove } from '@/features/menu/menu-screen/heights';
import type { PagePosition } from '@/features/menu/product-card/list-item';
import { radius } from '@/ui/look';
import { wantsLessMotion } from '@/ui/motion/calm';
import { useNativeDriver } from '@/ui/motion/native-driver';
import { Picture } from '@/ui/picture';

export type FlyToCartHandle = { showAnimation: (item: Product, from: PagePosition) => void };

type FlyToCartProps = {
  ref: React.Ref<FlyToCartHandle>;
  /** Runs from 0 to 1 with the flight. */
  progress: Animated.Value;
};

const duration = 800;

/** From a card's picture to the foot of the window, where the cart is: a little hop, then down, ever smaller. */
function flightPath(progress: Animated.Value, { x, y }: PagePosition) {
  const follow = (inputRange: number[], outputRange: number[]) => progress.interpolate({ inputRange, outputRange });
  return {
    opacity: follow([0, 0.8, 1], [1, 1, 0]),
    transform: [
      { translateX: follow([0, 0.05, 1], [0, -10, 20 - x]) },
      { translateY: follow([0, 0.05, 1], [0, -20, Dimensions.get('window').height - 125 - y]) },
      { scale: follow([0, 0.1, 1], [1, 1.05, 0.25]) },
    ],
  };
}

/** The picture of a product that was added from its card, on its way to the cart. */
export function FlyToCart({ ref, progress }: FlyToCartProps) {
  const [flying, setFlying] = useState<{ image: string; from: PagePosition } | null>(null);
  useImperativeHandle(
    ref,
    () => ({
      showAnimation({ image }, from) {
        if (!image || wantsLessMotion()) return;
        setFlying({ image, from });
        progress.setValue(0);
        Animated.timing(progress, {
          toValue: 1,
          duration,
          easing: Easing.inOut(Easing.ease),
          useNativeDriver,
        }).start(({ finished }) => finished && setFlying(null));
      },
    }),
    [progress],
  );
  if (!flying) return null;
  const { image, from } = flying;
  return (
    <View aria-hidden pointerEvents="none" style={styles.layer}>
      <Animated.View
        style={[
          styles.picture,
          { left: from.x, top: from.y - roomAbove(false), width: from.width, height: from.height },
          flightPath(progress, from),
        ]}
      >
        <Picture uri={image} contentFit="contain" fade={0} style={styles.fill} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  picture: { position: 'absolute', borderRadius: radius.large, overflow: 'hidden' },
  fill: { width: '100%', height: '100%' },
});
