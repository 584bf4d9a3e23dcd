import { type RefObject, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type CardField, digitsOf, formatted, judge, kindOf, type TypedCard } from '@/core/payments/typed-card';
import { themed } from '@/core/theme';
import { Field, type FieldHandle } from '@/ui/form';
import { space } from '@/ui/look';
import { useNewest } from '@/ui/newest';
import { hasPicture, PaymentPicture } from './payment-picture';

type Words = { label: string; placeholder: string };

type Props = {
  card: TypedCard;
  onChange: (card: TypedCard) => void;
  /** False: the labels stand above the fields. */
  boxed?: boolean;
  /** The same code field for every kind of card, in place of the kind's own name and length. */
  codeWords?: Words;
  autoFocus?: boolean;
  /** Gets a ref, which a field that takes the focus as it appears hasn't filled yet. */
  onFocus?: (field: RefObject<FieldHandle | null>) => void;
  /** Where the return key leads from the code. */
  next?: RefObject<FieldHandle | null>;
};

/**
 * In a browser the caret jumps to the end when the formatted text takes the place of the typed one. This leaves it behind
 * the digit that was typed last; it has to be called after the new text was set.
 */
export function keepCaret(field: FieldHandle | null, typed: string, shown: string) {
  const input = field as unknown as Partial<HTMLInputElement> | null;
  const caret = input?.selectionStart ?? typed.length;
  if (caret === typed.length || typed === shown) return;
  const digits = digitsOf(typed.slice(0, caret)).length;
  const place = [...shown.matchAll(/\d/g)][digits - 1]?.index ?? -1;
  queueMicrotask(() => field?.isFocused() && input?.setSelectionRange?.(place + 1, place + 1));
}

const problems: Record<CardField, string> = {
  number: 'Please check the number',
  expiry: 'Please check the date',
  code: 'Please check the code',
};

/** Number, expiry and code of a new card. A field is marked once it can't become right, or was left unfinished. */
export function CardFields({ card, onChange, boxed = true, codeWords, autoFocus, onFocus, next }: Props) {
  const [left, setLeft] = useState<Partial<Record<CardField, boolean>>>({});
  const number = useRef<FieldHandle>(null);
  const expiry = useRef<FieldHandle>(null);
  const code = useRef<FieldHandle>(null);
  const fields = { number, expiry, code };
  // Auto-fill changes all three in one frame, before any of them is drawn.
  const newest = useNewest({ card });
  const { brand = '', numberLength, codeName, codeSize = 4 } = kindOf(card.number);

  const field = (name: CardField, following?: CardField) => {
    const verdict = judge(card, name);
    const isWrong = verdict === 'wrong' || (verdict === 'open' && left[name] === true && card[name] !== '');
    return {
      ref: fields[name],
      boxed,
      onFocus: () => onFocus?.(fields[name]),
      value: card[name],
      error: isWrong ? problems[name] : null,
      next: following ? fields[following] : next,
      onBlur: () => setLeft((before) => ({ ...before, [name]: true })),
      onChangeText(text: string) {
        const typed = { ...newest.current.card, [name]: formatted[name](text) };
        newest.current.card = typed;
        setLeft((before) => ({ ...before, [name]: false }));
        onChange(typed);
        keepCaret(fields[name].current, text, typed[name]);
        const isFull = name !== 'number' || typed.number.length === kindOf(typed.number).numberLength;
        // A number that is typed anew may pass its check before its last digits, which are not for a date that stands.
        const leadsOn = following && typed[following] === '' && isFull && judge(typed, name) === 'valid';
        if (leadsOn) fields[following].current?.focus();
      },
    };
  };

  return (
    <View>
      <Field
        {...field('number', 'expiry')}
        kind="cardNumber"
        label={boxed ? 'Card Number' : 'Card number'}
        placeholder="Card number"
        maxLength={numberLength}
        autoFocus={autoFocus}
        after={hasPicture(brand) && <PaymentPicture of={brand} style={styles.brand} />}
      />
      <View style={sideBySide.row}>
        <Field
          {...field('expiry', 'code')}
          kind="cardExpiry"
          label="Expiry"
          placeholder={boxed ? 'MM/YY' : 'Expiry MM/YY'}
          maxLength={9}
          style={themed('form_input,expiry_container', sideBySide.half)}
        />
        <Field
          {...field('code')}
          kind="cardCode"
          {...(codeWords ?? { label: codeName, placeholder: codeName })}
          maxLength={codeWords ? 4 : codeSize}
          style={themed('form_input,cvc_container', sideBySide.half)}
        />
      </View>
    </View>
  );
}

export const sideBySide = StyleSheet.create({ row: { flexDirection: 'row', gap: space.medium }, half: { flex: 1 } });

const styles = StyleSheet.create({ brand: { marginRight: space.medium } });
