import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Touchable } from '@/ui/touchable';

export const handleHeight = 44;

type ModalDragIconProps = {
  ref?: React.Ref<View>;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  stripStyle?: StyleProp<ViewStyle>;
};

/** The bar above a sheet by which it can be dragged. */
export const ModalDragIcon = ({ ref, onPress, style, stripStyle }: ModalDragIconProps) => (
  <Touchable ref={ref} onPress={onPress} label="Dismiss" activeOpacity={1} style={[styles.area, stripStyle]}>
    <View style={[styles.bar, style]} />
  </Touchable>
);

const styles = StyleSheet.create({
  area: {
    alignSelf: 'center',
    width: 160,
    height: handleHeight,
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderRadius: 12,
  },
  bar: { width: 85, height: 5, marginBottom: 10, borderRadius: 5, backgroundColor: '#F4F4F4' },
});
