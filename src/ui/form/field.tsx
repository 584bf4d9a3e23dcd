import { type ReactNode, type Ref, type RefObject, useId, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { clearTimerOnTyping } from '@/core/kiosk/inactivity';
import { inKiosk } from '@/core/state/in-kiosk';
import { configured, isTruthy, themed } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { ErrorText } from './error-text';
import { type FieldKind, kinds } from './kinds';

export type FieldHandle = TextInput;

export type FieldProps = Omit<TextInputProps, 'style' | 'onPress'> & {
  ref?: Ref<FieldHandle>;
  /** Also the placeholder of a field that isn't `boxed`, unless one is given. */
  label: string;
  kind?: FieldKind;
  /**
   * The label stands in the upper border, and the theme's "form_input" styles dress every layer. Otherwise it stands
   * above the field while that holds text, and they dress the text alone.
   */
  boxed?: boolean;
  /** The label above stays although the theme hides those of forms. */
  keepLabel?: boolean;
  /** Marks the field. */
  invalid?: boolean;
  /** Marks the field and says why. */
  error?: string | null;
  /** Shows how much of `maxLength` is used. */
  counted?: boolean;
  /** How many keys found no room: the count pulses at each. */
  refusedKeys?: number;
  /** Where the return key leads. */
  next?: RefObject<FieldHandle | null>;
  /** The field isn't typed in: a press opens what chooses its value. */
  onPress?: () => void;
  /** Inside the border, at the left and the right of the text. */
  before?: ReactNode;
  after?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** A screen's own styles, laid over those of all fields. */
  styles?: Partial<
    Record<'box' | 'labelBox' | 'counterBox', StyleProp<ViewStyle>> &
      Record<'input' | 'label' | 'error', StyleProp<TextStyle>>
  >;
};

/** The theme's style for a layer of all boxed fields, and for each state that holds. */
const shared = <Style extends object>(layer: string, own: Style, states: Record<string, object | false> = {}) => [
  themed(`form_input,${layer}`, own),
  ...Object.entries(states).map(([state, look]) => look && themed(`form_input,${layer}_${state}`, look as Style)),
];

/** A kiosk would offer its customer what the one before has typed. */
const withoutAutoFill = { autoComplete: 'off', importantForAutofill: 'no' } as const;

/** A text to type, with its label and what is wrong with it. */
export function Field({
  label,
  kind = 'text',
  boxed = false,
  keepLabel = false,
  error,
  invalid = Boolean(error),
  counted = false,
  refusedKeys = 0,
  next,
  onPress,
  before,
  after,
  style,
  styles: own = {},
  ...input
}: FieldProps) {
  const [focused, setFocused] = useState(false);
  const errorId = useId();
  const { value = '', multiline = false, editable = true, maxLength } = input;
  const placeholder = input.placeholder ?? (boxed ? undefined : label);
  const placeholderColour = input.placeholderTextColor ?? configured('input_placeholder_color', '#777');
  const states = {
    multiline: multiline && styles.boxMultiline,
    disabled: !editable && !invalid && styles.boxDisabled,
    invalid: invalid && styles.boxInvalid,
  };
  const box = [
    boxed ? shared('container', styles.box, states) : [styles.box, ...Object.values(states)],
    own.box,
    focused && !invalid && styles.boxFocused,
  ];
  const text = [shared('input_text', styles.input, { multiline: multiline && styles.inputMultiline }), own.input];

  const labelInBorder = boxed && (
    <View aria-hidden style={[shared('label_container', styles.labelBox), own.labelBox]}>
      <Text style={[shared('label_text', styles.label, { invalid: invalid && styles.wrong }), own.label]}>{label}</Text>
    </View>
  );

  return (
    <View style={[boxed ? styles.boxedField : styles.field, style]}>
      {!boxed && (keepLabel || !isTruthy('hide_form_labels')) && (
        // It keeps its place while it isn't seen, so that the form doesn't move at the first letter.
        <Text aria-hidden style={[styles.labelAbove, own.label, invalid && styles.wrong, !value && styles.unseen]}>
          {label}
        </Text>
      )}
      {onPress ? (
        <Touchable onPress={onPress} disabled={!editable} label={value ? `${label}, ${value}` : label} style={box}>
          {before}
          <View style={styles.chosen}>
            <Text numberOfLines={1} style={[text, styles.chosenText, !value && { color: placeholderColour }]}>
              {value || placeholder}
            </Text>
          </View>
          {after ?? <Icon name="angle-down" size={18} color={colours.inkSoft} style={styles.sign} />}
          {labelInBorder}
        </Touchable>
      ) : (
        <View style={box}>
          {before}
          <TextInput
            aria-label={label}
            aria-invalid={invalid}
            aria-describedby={error ? errorId : undefined}
            allowFontScaling={false}
            underlineColorAndroid="transparent"
            returnKeyType={next ? 'next' : multiline ? undefined : 'done'}
            // Browsers know only the older of the two ways to say this.
            blurOnSubmit={!next && (!multiline || input.returnKeyType === 'done')}
            onChange={clearTimerOnTyping}
            {...kinds[kind]}
            {...input}
            {...(inKiosk() && withoutAutoFill)}
            placeholder={placeholder}
            placeholderTextColor={placeholderColour}
            onSubmitEditing={(event) => {
              input.onSubmitEditing?.(event);
              next?.current?.focus();
            }}
            onFocus={(event) => {
              setFocused(true);
              input.onFocus?.(event);
            }}
            onBlur={(event) => {
              setFocused(false);
              input.onBlur?.(event);
            }}
            style={text}
          />
          {invalid && (
            <Motion movement="zoomIn" style={shared('error_container', styles.sign)}>
              <Icon name="exclamation-triangle" style={shared('error_icon', styles.warning)} />
            </Motion>
          )}
          {after}
          {labelInBorder}
          {counted && maxLength ? (
            <Counter used={value.length} of={maxLength} pulses={refusedKeys} style={own.counterBox} />
          ) : null}
        </View>
      )}
      <ErrorText id={errorId} style={own.error}>
        {error}
      </ErrorText>
    </View>
  );
}

type CounterProps = { used: number; of: number; pulses: number; style: StyleProp<ViewStyle> };

function Counter({ used, of, pulses, style }: CounterProps) {
  const box = [shared('character_count_container', styles.counterBox), style];
  const count = (
    <Text style={shared('character_count_text', styles.counter, { invalid: used >= of && styles.wrong })}>
      {`${used}/${of}`}
    </Text>
  );
  // Even a movement that rests slows each key down.
  if (pulses === 0) return <View style={box}>{count}</View>;
  return (
    <Motion key={pulses} movement="pulse" duration={200} style={box}>
      {count}
    </Motion>
  );
}

const height = 50;

const styles = StyleSheet.create({
  field: { marginBottom: space.small },
  boxedField: { marginVertical: space.small + space.hair },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: colours.line,
    borderRadius: radius.medium,
    backgroundColor: colours.paper,
  },
  boxMultiline: { alignItems: 'stretch', paddingBottom: space.wide },
  boxDisabled: { backgroundColor: colours.tint },
  boxInvalid: { borderColor: colours.error },
  boxFocused: { borderColor: colours.ink },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: height,
    paddingHorizontal: space.large,
    fontFamily: type.body.fontFamily,
    fontSize: type.body.fontSize,
    color: colours.ink,
    // Where a browser scrolls it into view, its label and what stands below it come along.
    ...({ scrollMargin: space.huge } as object),
    // The border shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  inputMultiline: { minHeight: 2 * height, paddingTop: space.large, textAlignVertical: 'top' },
  chosen: { flex: 1, minHeight: height, flexDirection: 'row', alignItems: 'center' },
  chosenText: { minHeight: 0 },
  labelAbove: { ...type.caption, marginBottom: space.tiny, marginLeft: space.tiny },
  labelBox: {
    position: 'absolute',
    top: -9,
    left: space.medium,
    paddingHorizontal: space.tiny,
    borderRadius: space.tiny,
    backgroundColor: colours.paper,
    pointerEvents: 'none',
  },
  label: type.caption,
  unseen: { opacity: 0 },
  wrong: { color: colours.error },
  sign: { alignSelf: 'center', marginRight: space.large },
  warning: { fontSize: 18, color: colours.error },
  counterBox: { position: 'absolute', right: space.medium, bottom: space.tiny, pointerEvents: 'none' },
  counter: { ...type.caption, color: '#9EA5B1' },
});
