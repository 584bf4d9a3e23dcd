import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { colours, radius, textSize } from '@/ui/look';
import { Text } from '@/ui/text';

/** The items in the cart; what deals added doesn't count. */
export const countItems = ({ orderItems }: AppState) =>
  orderItems.filter(([main]) => !('deal' in main) && !('type' in main && main.type === 'free_delivery')).length;

const bubble = 'menu,header,cart_button,count';

/** The number of items in the cart, at the top right of whatever it is placed in. */
export function CartCountBubble() {
  const count = useSelector(countItems);
  const container = [`${bubble},container`];
  const text = [`${bubble},text`];
  if (count === 0) {
    container.push(`${bubble},container_empty`);
    text.push(`${bubble},text_empty`);
  }
  return (
    <View style={themed(container, count === 0 ? styles.empty : styles.bubble)}>
      <Text style={themed(text, styles.count)}>{count}</Text>
    </View>
  );
}

const circle: ViewStyle = {
  position: 'absolute',
  top: -2,
  right: -7,
  minWidth: 25,
  height: 25,
  borderRadius: radius.round,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: '#000000',
};

const styles = StyleSheet.create({
  bubble: circle,
  empty: { ...circle, display: 'none' },
  count: { fontSize: textSize.caption, color: colours.paper },
});
