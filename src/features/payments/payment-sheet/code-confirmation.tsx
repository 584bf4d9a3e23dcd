import { type RefObject, useRef, useState } from 'react';
import { formatted, isCardCode } from '@/core/payments/typed-card';
import { Field, type FieldHandle } from '@/ui/form';

type Props = {
  code: string;
  /** The provider didn't take the last one. */
  failed: boolean;
  onChange: (code: string) => void;
  onFocus: (field: RefObject<FieldHandle | null>) => void;
};

/** The security code of a saved eWAY card. */
export function CodeConfirmation({ code, failed, onChange, onFocus }: Props) {
  const field = useRef<FieldHandle>(null);
  const [left, setLeft] = useState(false);
  return (
    <Field
      ref={field}
      boxed
      autoFocus
      kind="cardCode"
      label="Confirm CVV"
      placeholder="CVV"
      maxLength={4}
      value={code}
      invalid={failed || (left && !isCardCode(code))}
      onFocus={() => {
        setLeft(false);
        onFocus(field);
      }}
      onBlur={() => setLeft(true)}
      onChangeText={(text) => onChange(formatted.code(text))}
    />
  );
}
