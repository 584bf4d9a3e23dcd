import { type Ref, useState } from 'react';
import { type StyleProp, StyleSheet, TextInput, type TextStyle, View, type ViewStyle } from 'react-native';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import type { FieldHandle } from './field';

export type CodeFieldProps = {
  ref?: Ref<FieldHandle>;
  label: string;
  value: string;
  /** Gets digits alone, also where "123 456" was pasted. */
  onChangeText: (code: string) => void;
  onSubmitEditing?: () => void;
  /** 6 unless given. */
  length?: number;
  autoFocus?: boolean;
  invalid?: boolean;
  /** Shows dots, as for a PIN. */
  secret?: boolean;
  style?: StyleProp<ViewStyle>;
  styles?: Partial<Record<'cellBox' | 'cell' | 'cellFocused', StyleProp<ViewStyle>>> & { digit?: StyleProp<TextStyle> };
};

/** A cell for each digit. One unseen field lies over them, so that pasting and the code from a text message work. */
export function CodeField({
  label,
  value,
  onChangeText,
  length = 6,
  invalid = false,
  secret = false,
  style,
  styles: own = {},
  ...input
}: CodeFieldProps) {
  const [focused, setFocused] = useState(false);
  const places = Array.from({ length }, (_, place) => place);
  const next = focused ? value.length : null;
  return (
    <View style={[styles.row, style]}>
      {places.map((place) => (
        <View key={place} aria-hidden style={[styles.cellBox, own.cellBox]}>
          <View
            style={[styles.cell, own.cell, invalid && styles.invalid, place === next && [styles.next, own.cellFocused]]}
          >
            <Text style={[styles.digit, own.digit]}>{secret && value[place] ? '•' : value[place]}</Text>
          </View>
        </View>
      ))}
      <TextInput
        {...input}
        aria-label={label}
        aria-invalid={invalid}
        value={value}
        onChangeText={(text) => onChangeText(text.replace(/\D/g, '').slice(0, length))}
        selection={{ start: value.length, end: value.length }}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        inputMode="numeric"
        autoComplete={secret ? 'off' : 'one-time-code'}
        secureTextEntry={secret}
        caretHidden
        style={styles.input}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: space.small, marginVertical: space.small },
  cellBox: { flex: 1, maxWidth: 52 },
  cell: {
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colours.line,
    borderRadius: radius.medium,
    backgroundColor: colours.paper,
  },
  invalid: { borderColor: colours.error },
  next: { borderWidth: 2, borderColor: colours.ink },
  digit: type.title,
  // iPhones give no touch to what is wholly clear, and their browser zooms in on a smaller font.
  input: { ...StyleSheet.absoluteFill, width: '100%', opacity: 0.02, color: 'transparent', fontSize: 16 },
});
