import { useImperativeHandle, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import type { Product } from '@/core/model/menu';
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

type Flight = { image: string; from: PagePosition; foot: number };

/** From a card's picture to the foot of the list, where the cart is: a little hop, then down, ever smaller. */
function flightPath(progress: Animated.Value, { from: { x, y }, foot }: Flight) {
  const follow = (inputRange: number[], outputRange: number[]) => progress.interpolate({ inputRange, outputRange });
  return {
    opacity: follow([0, 0.8, 1], [1, 1, 0]),
    transform: [
      { translateX: follow([0, 0.05, 1], [0, -10, 20 - x]) },
      { translateY: follow([0, 0.05, 1], [0, -20, foot - 125 - y]) },
      { scale: follow([0, 0.1, 1], [1, 1.05, 0.25]) },
    ],
  };
}

/** The picture of a product that was added from its card, on its way to the cart. */
export function FlyToCart({ ref, progress }: FlyToCartProps) {
  const [flying, setFlying] = useState<Flight | null>(null);
  const layer = useRef<View>(null);
  useImperativeHandle(
    ref,
    () => ({
      showAnimation({ image }, from) {
        if (!image || wantsLessMotion()) return;
        layer.current?.measureInWindow((left, top, _width, foot) => {
          setFlying({ image, from: { ...from, x: from.x - left, y: from.y - top }, foot });
          progress.setValue(0);
          Animated.timing(progress, {
            toValue: 1,
            duration,
            easing: Easing.inOut(Easing.ease),
            useNativeDriver,
          }).start(({ finished }) => finished && setFlying(null));
        });
      },
    }),
    [progress],
  );
  return (
    <View ref={layer} aria-hidden pointerEvents="none" style={styles.layer}>
      {flying && (
        <Animated.View
          style={[
            styles.picture,
            { left: flying.from.x, top: flying.from.y, width: flying.from.width, height: flying.from.height },
            flightPath(progress, flying),
          ]}
        >
          <Picture uri={flying.image} contentFit="contain" fade={0} style={styles.fill} />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  picture: { position: 'absolute', borderRadius: radius.large, overflow: 'hidden' },
  fill: { width: '100%', height: '100%' },
});
