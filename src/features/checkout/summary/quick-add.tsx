/*
 * A checkbox chip that toggles one product in the cart. It keeps no state of its own: a press
 * calls `toggleQuickAdd`, and the mark changes once the parent passes a new `isInCart`.
 */
import { StyleSheet } from 'react-native';
import { toggleQuickAdd } from '@/core/checkout/row-steps';
import type { Product } from '@/core/model/menu';
import { configured } from '@/core/theme';
import { Mark } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

export function QuickAdd({ product, isInCart }: { product: Product; isInCart: boolean }) {
  // The accessible label prefers this text and otherwise takes the product's name.
  const text = configured('checkout,quick_add,text', '');
  const toggle = () => {
    haptic('impactLight');
    toggleQuickAdd(product);
  };
  return (
    <Touchable
      role="checkbox"
      label={text || product.name}
      state={{ checked: isInCart }}
      onPress={toggle}
      style={styles.chip}
    >
      <Mark branded kind="checkbox" chosen={isInCart} />
      <Text style={styles.text}>{text}</Text>
    </Touchable>
  );
}

/**
 * The chip has a minimum height, not a fixed one, so a long text, which fills the width beside the
 * mark, can wrap and make it taller.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    minHeight: touchSize,
    marginTop: space.small,
    paddingHorizontal: space.medium,
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
  text: { ...type.label, flex: 1 },
});
