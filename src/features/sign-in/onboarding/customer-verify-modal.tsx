import { type Ref, useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { validateCode } from '@/core/contact/rules';
import { themed } from '@/core/theme';
import { Fields, Problem, StepHeader, StepLine, signUpThemes } from '@/features/sign-in/blocks';
import type { NumberProof } from '@/features/sign-in/number/proof';
import { CodeField, type FieldHandle } from '@/ui/form';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';

type Props = { ref: Ref<SheetHandle>; proof: NumberProof; mobile: string };

const own = (...keys: string[]) => themed(keys.map((key) => `customer_verify_modal,${key}`));

/** The second step: the texted code, which is checked as soon as it is whole. */
export function CustomerVerifyModal({ ref, proof, mobile }: Props) {
  const field = useRef<FieldHandle>(null);
  const [mobileCode, setCode] = useState('');
  const { busy, error } = proof.state;
  useEffect(() => {
    if (!busy) field.current?.focus();
  }, [busy]);

  const confirmCode = (code: string) => {
    if (!validateCode(code)) return;
    Keyboard.dismiss();
    void proof.check(code);
  };
  const type = (code: string) => {
    if (code === mobileCode) return;
    setCode(code);
    confirmCode(code);
  };

  return (
    <Sheet ref={ref} busy={busy !== null} closeButton themes={signUpThemes} onClosed={proof.giveUp}>
      <StatusBarLook of="signup_modal" />
      <StepHeader title="Enter your code" />
      <Sheet.Body>
        <StepLine>{`We sent a code to verify ${mobile}`}</StepLine>
        <Fields>
          <CodeField
            ref={field}
            label="Code"
            autoFocus
            value={mobileCode}
            onChangeText={type}
            onSubmitEditing={() => confirmCode(mobileCode)}
            style={own('code_input_container', 'inner_code_input_container')}
            styles={{
              cellBox: own('code_input_cell_container'),
              cell: own('code_input_cell', 'code_input_cell,container'),
              cellFocused: own('code_input_cell_focused', 'code_input_cell,container_focused'),
              digit: own('code_input_text_cell'),
            }}
          />
        </Fields>
        <Problem text={error} />
      </Sheet.Body>
      <Sheet.Action
        parent="signup_modal"
        title="Continue"
        disabled={!validateCode(mobileCode)}
        loading={busy !== null}
        onPress={() => confirmCode(mobileCode)}
      />
    </Sheet>
  );
}
