import React, { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { besideDialCode, type Dialling } from '@/core/contact/phone-number';
import { validateCode } from '@/core/contact/rules';
import { contactOf } from '@/core/model/contact';
import type { SignUpPromptReason } from '@/core/model/customer';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { Fields, Line, PlainHeader, Problem, plainThemes, TextButton } from '@/features/sign-in/blocks';
import { CheckedField } from '@/features/sign-in/fields';
import { CodeField, type FieldHandle, useChecked } from '@/ui/form';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { CountryPicker, DialCode } from './country-picker';
import { NumberProof } from './proof';
import { diallingAtStore, readNumberAtStore } from './selected-store';
import { forCustomer } from './steps';

type Props = { promptedBy?: SignUpPromptReason; onUserSignedIn: () => void; closeModal: () => void };

type State = { dialling: Dialling; showPicker: boolean };

const reasons: Partial<Record<SignUpPromptReason, string>> = {
  PROMOTIONS: 'To apply this promotion you first need to verify your account with a quick, one-time code',
  LOYALTY_POINTS: 'To apply loyalty points you first need to verify your account with a quick, one-time code',
};

const noReason = 'To verify your account we need to send you a quick, one-time code';

/** Has the signed-in customer prove their mobile number with a texted code. */
export class VerifyMobileModal extends React.Component<Props, State> {
  state: State = { dialling: diallingAtStore(), showPicker: false };
  private sheet = React.createRef<SheetHandle>();
  private proof = new NumberProof(
    forCustomer(() => this.sheet.current?.close(this.props.onUserSignedIn)),
    () => this.forceUpdate(),
  );

  componentWillUnmount() {
    this.proof.end();
  }

  render() {
    const { promptedBy, closeModal } = this.props;
    const { busy, sentTo } = this.proof.state;
    return (
      <>
        <Sheet ref={this.sheet} busy={busy !== null} themes={plainThemes} onClosed={closeModal}>
          <PlainHeader title="Verify Mobile Number" onBack={sentTo ? this.proof.giveUp : undefined} />
          <Views
            proof={this.proof}
            reason={(promptedBy && reasons[promptedBy]) ?? noReason}
            dialling={this.state.dialling}
            openPicker={() => this.setState({ showPicker: true })}
          />
        </Sheet>
        {this.state.showPicker && (
          <CountryPicker
            onChoose={(dialling) => this.setState({ dialling })}
            onClosed={() => this.setState({ showPicker: false })}
          />
        )}
      </>
    );
  }
}

type ViewsProps = { proof: NumberProof; reason: string; dialling: Dialling; openPicker: () => void };

/** The number stays in its field while the code is typed. */
function Views({ proof, reason, dialling, openPicker }: ViewsProps) {
  const stored = contactOf(store.getState().user).mobile ?? '';
  const tidy = (typed: string) => besideDialCode(typed, dialling);
  const mobile = useChecked(tidy(stored), (typed) => readNumberAtStore(typed, dialling) !== null, {
    tidy,
    fromStart: true,
  });
  const number = readNumberAtStore(mobile.value, dialling);
  // Another country may have been chosen since it was typed.
  const isWrong = !number && !mobile.validating;
  const { busy, error, sentTo } = proof.state;
  if (sentTo) return <CodeView proof={proof} resend={() => proof.send(sentTo)} />;

  const verifyMobile = () => {
    if (!number) return;
    Keyboard.dismiss();
    proof.send(number);
  };
  return (
    <>
      <Sheet.Body>
        <Line>{reason}</Line>
        <Fields themes={['signup_modal,form_container']}>
          <CheckedField
            label="Mobile Number"
            placeholder="Mobile number"
            kind="phone"
            autoFocus
            text={mobile}
            invalid={isWrong}
            error={isWrong && mobile.value ? 'Please enter a valid phone number' : null}
            onSubmitEditing={verifyMobile}
            before={<DialCode {...dialling} textTheme="form_input,input_text" onPress={openPicker} />}
          />
        </Fields>
      </Sheet.Body>
      <Problem text={error} />
      <Sheet.Action title="Send code" disabled={!number} loading={busy !== null} onPress={verifyMobile} />
    </>
  );
}

function CodeView({ proof, resend }: { proof: NumberProof; resend: () => void }) {
  const field = useRef<FieldHandle>(null);
  const [mobileCode, setCode] = useState('');
  const { busy, error } = proof.state;
  useEffect(() => {
    if (!busy) field.current?.focus();
  }, [busy]);

  const confirmCode = () => {
    if (!validateCode(mobileCode)) return;
    Keyboard.dismiss();
    void proof.check(mobileCode);
  };
  return (
    <>
      <Sheet.Body>
        <Line>You should receive a code in a few moments. Enter it below to complete verification</Line>
        <Fields>
          <CodeField
            ref={field}
            label="Code"
            value={mobileCode}
            onChangeText={setCode}
            onSubmitEditing={confirmCode}
            style={themed('customer_verify_modal,code_input_container')}
            styles={{
              cellBox: themed('customer_verify_modal,code_input_cell_container'),
              cell: themed('customer_verify_modal,code_input_cell'),
              cellFocused: themed('customer_verify_modal,code_input_cell_focused'),
              digit: themed('customer_verify_modal,code_input_text'),
            }}
          />
        </Fields>
        <Problem text={error} of="mobile_verify_modal" />
        <TextButton
          title="Resend code"
          onPress={() => {
            setCode('');
            resend();
          }}
        />
      </Sheet.Body>
      <Sheet.Action
        title="Check code"
        disabled={!validateCode(mobileCode)}
        loading={busy !== null}
        onPress={confirmCode}
      />
    </>
  );
}
