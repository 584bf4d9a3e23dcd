import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { Field, Stepper } from '@/ui/form';
import { space, touchSize, type } from '@/ui/look';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const content = 'product_modal,content';

type NoteProps = { value: string; onChange: (text: string) => void; onFocus: () => void };

export const NoteField = memo(({ value, onChange, onFocus }: NoteProps) => (
  <View style={themed(`${content},notes,container`, styles.note)}>
    <Field
      boxed
      multiline
      label="Notes"
      placeholder="Add a note..."
      placeholderTextColor="rgba(0,0,0,0.5)"
      value={value}
      onChangeText={onChange}
      onFocus={onFocus}
      styles={{ label: themed(`${content},notes,label_text`), input: themed(`${content},notes,text`) }}
    />
  </View>
));

type QuantityProps = { value: number; onChange: (value: number) => void };

export const QuantitySelector = memo(({ value, onChange }: QuantityProps) => (
  <Stepper
    label="quantity"
    value={value}
    min={1}
    max={20}
    onChange={onChange}
    style={themed(`${content},quantity,buttons,container`)}
    styles={{
      button: themed(`${content},quantity,buttons,button,container`),
      icon: themed(`${content},quantity,buttons,button,text`),
      count: themed(`${content},quantity,buttons,count_text`),
    }}
  />
));

/** Calls up the sets that the theme hides. */
export const ShowSets = ({ onPress }: { onPress: () => void }) => (
  <Touchable onPress={onPress} style={themed(`${content},toggle,container`, styles.toggle)}>
    <Text style={themed(`${content},toggle,text`, styles.toggleText)}>Customise</Text>
  </Touchable>
);

const styles = StyleSheet.create({
  note: { paddingHorizontal: space.wide, marginTop: space.small },
  toggle: { minHeight: touchSize, alignItems: 'center', justifyContent: 'center' },
  toggleText: { ...type.strong, textDecorationLine: 'underline' },
});
