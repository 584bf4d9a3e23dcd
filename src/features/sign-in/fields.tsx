import { useRef } from 'react';
import { Platform, type ScrollView, StyleSheet } from 'react-native';
import { formatDate, typeDate, validateDOB } from '@/core/contact/birth-date';
import { validateEmail, validateName, validatePassword } from '@/core/contact/rules';
import { configured } from '@/core/theme';
import { type Checked, Field, type FieldProps, useChecked } from '@/ui/form';
import { space } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { contactNumberAtStore } from './number/selected-store';

/** A name is held as it is typed, or "van Dyke" would lose its blank; whoever saves it trims it. */
export const useName = (first: string) =>
  useChecked(first, validateName, { tidy: (typed) => typed, atOnce: true, problem: 'Please enter a name' });

/** Nor does it lose the blanks within it. */
export const usePassword = () => useChecked('', validatePassword, { tidy: (typed) => typed });

export const useEmail = (first: string, fromStart = false) =>
  useChecked(first, validateEmail, { fromStart, problem: 'Please enter an address like name@example.com' });

/** `stored` is what orders and records hold of the number, which may be typed with brackets and blanks. */
export function useMobile(first: string) {
  const mobile = useChecked(first, (typed) => contactNumberAtStore(typed) !== null, {
    problem: 'Please enter a valid phone number',
  });
  return { ...mobile, stored: contactNumberAtStore(mobile.value) ?? mobile.value };
}

/** Its value is the date's digits. */
export const useBirthDate = (first = '') =>
  useChecked(first, validateDOB, {
    tidy: (typed, held) => typeDate(held, typed),
    problem: 'Please enter a date as DD/MM/YYYY',
  });

/** Milliseconds until a phone's keyboard is up. A browser shows the focused field by itself. */
const keyboardTime = 600;

/** A form that is higher than the room above the keyboard scrolls to the end at which the focused field is. */
export function useFormScroll() {
  const body = useRef<ScrollView>(null);
  const later = (scroll: () => void) => () => Platform.OS !== 'web' && setTimeout(scroll, keyboardTime);
  return {
    body,
    toTop: later(() => body.current?.scrollTo({ y: 0 })),
    toEnd: later(() => body.current?.scrollToEnd()),
  };
}

export const isFilled = ({ value, passes }: Checked) => passes && value !== '';

export const BirthDateField = ({ date, ...rest }: { date: Checked } & Partial<FieldProps>) => (
  <Field
    label="Date of Birth (DD/MM/YYYY)"
    kind="number"
    maxLength={10}
    {...date.field}
    value={formatDate(date.value)}
    {...rest}
  />
);

/** A boxed field that shows while its text waits to be judged. */
export const CheckedField = ({ text, ...rest }: { text: Checked } & FieldProps) => (
  <Field
    boxed
    {...text.field}
    after={
      text.validating && (
        <Spinner size={15} color={configured('input_validating_icon_color', '#777777')} style={styles.validating} />
      )
    }
    {...rest}
  />
);

const styles = StyleSheet.create({ validating: { marginRight: space.large } });
