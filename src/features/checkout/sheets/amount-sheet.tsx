/*
 * Lets a customer settle on an amount up to `most`, with stepping buttons or by typing, and hands
 * it to the caller on Apply. `amount` holds the stepped value and `typed` the raw text while the
 * field is open; `chosen` is whichever of the two counts at the moment. Leaving the field turns
 * the text back into an amount. Apply closes the sheet only if `onApply` answers true, so a
 * refused amount stays open for another try.
 */
import { type ReactNode, useRef, useState } from 'react';
import { Keyboard, StyleSheet, TextInput, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { stepDown, stepUp } from './amounts';

/** What is counted, and how it is stepped, written and typed. */
export type Unit = {
  name: string;
  step: number;
  write: (amount: number) => string;
  /**
   * Undefined stands for text that holds no amount; zero is an amount.
   */
  read: (text: string) => number | undefined;
  inputMode: 'numeric' | 'decimal';
  onStep?: () => void;
};

type Props = {
  title: string;
  unit: Unit;
  applied: number;
  most: number;
  /** Below the offer. */
  children?: ReactNode;
  /** Answers whether it took the amount. */
  onApply: (amount: number) => boolean;
  onClosed: () => void;
};

/** The customer chooses how much of what they have goes on this order; it proposes all that can. */
export function AmountSheet({ title, unit, applied, most, children, onApply, onClosed }: Props) {
  const sheet = useRef<SheetHandle>(null);
  // An applied amount of 0 falls back to `most` too. Both props are read at mount only, so later
  // changes to them don't move the amount.
  const [amount, setAmount] = useState(applied || most);
  // Null shows the amount as a button; an empty text already means that the field is open.
  const [typed, setTyped] = useState<string | null>(null);
  // Keys the Motion around the amount, so that each press mounts it anew and the pulse plays
  // again.
  const [steps, setSteps] = useState(0);
  // Typed text isn't capped here: with 640 to spend, typing 900 gives 900, and Apply stays
  // disabled until the field is left.
  const chosen = typed === null ? amount : unit.read(typed);

  const endTyping = () => {
    // Unreadable text leaves the earlier amount standing, and too much is cut to `most`: 900
    // becomes 640.
    if (chosen !== undefined) setAmount(Math.min(chosen, most));
    setTyped(null);
  };
  const apply = () => {
    Keyboard.dismiss();
    // `chosen` belongs to this render, so a blur caused by dismissing the keyboard doesn't change
    // what is applied.
    if (chosen !== undefined && onApply(chosen)) sheet.current?.close();
  };
  // At either limit `next` equals `amount`, which fades the button. While the field is open it is
  // disabled as well, since a step would start from `amount` and not from the text.
  const stepper = (icon: string, label: string, next: number) => (
    <Touchable
      label={`${label} ${unit.name}`}
      disabled={typed !== null}
      onPress={() => {
        unit.onStep?.();
        setAmount(next);
        setSteps(steps + 1);
      }}
      style={[styles.stepper, (typed !== null || next === amount) && styles.idle]}
    >
      <Icon name={icon} size={22} color={colours.ink} />
    </Touchable>
  );

  return (
    <Sheet ref={sheet} onClosed={onClosed}>
      <Sheet.Body>
        <Sheet.Title>{title}</Sheet.Title>
        <Text style={styles.offer}>{`You have ${unit.write(most)} ${unit.name} to spend on this order!`}</Text>
        {children}
        <View style={styles.row}>
          {stepper('minus', 'Decrease', stepDown(amount, unit.step))}
          {typed === null ? (
            <Touchable label={`${unit.write(amount)} ${unit.name}, type another amount`} onPress={() => setTyped('')}>
              <Motion key={steps} movement="pulse" duration={200} playing={steps > 0}>
                <Text aria-live="polite" style={styles.amount}>
                  {unit.write(amount)}
                </Text>
              </Motion>
            </Touchable>
          ) : (
            <TextInput
              aria-label={title}
              autoFocus
              caretHidden
              allowFontScaling={false}
              inputMode={unit.inputMode}
              returnKeyType="done"
              placeholder={unit.write(amount)}
              placeholderTextColor={colours.inkFaint}
              value={typed}
              onChangeText={setTyped}
              onBlur={endTyping}
              style={styles.amount}
            />
          )}
          {stepper('plus', 'Increase', stepUp(amount, unit.step, most))}
        </View>
      </Sheet.Body>
      <Sheet.Action title="Apply" disabled={chosen === undefined || chosen > most} onPress={apply} />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  offer: { ...type.body, marginTop: space.medium, marginHorizontal: space.wide, textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.medium,
    marginVertical: space.wide,
  },
  stepper: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  idle: { opacity: 0.3 },
  amount: {
    ...type.display,
    width: 160,
    paddingVertical: space.small,
    borderRadius: radius.medium,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
});
