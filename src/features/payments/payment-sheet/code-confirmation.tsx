import { useState } from 'react';
import { formatted, isCardCode } from '@/core/payments/typed-card';
import { Field } from '@/ui/form';

type Props = {
  code: string;
  /** The provider didn't take the last one. */
  failed: boolean;
  onChange: (code: string) => void;
};

/** The security code of a saved eWAY card. */
export function CodeConfirmation({ code, failed, onChange }: Props) {
  const [left, setLeft] = useState(false);
  return (
    <Field
      boxed
      autoFocus
      kind="cardCode"
      label="Confirm CVV"
      placeholder="CVV"
      maxLength={4}
      value={code}
      invalid={failed || (left && !isCardCode(code))}
      onFocus={() => setLeft(false)}
      onBlur={() => setLeft(true)}
      onChangeText={(text) => onChange(formatted.code(text))}
    />
  );
}
