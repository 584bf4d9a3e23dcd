/*
 * Asks for the address that a reset email should go to, and shows a confirmation in place of the
 * form once resetEmailSent is set. The parent sends the email and decides when that happens.
 */
import { BackHeader, Fields, Foot, FormButton, Line, Problem } from '@/features/sign-in/blocks';
import { isFilled, useEmail } from '@/features/sign-in/fields';
import { Field } from '@/ui/form';
import { Sheet } from '@/ui/sheet';
import type { FormProps } from './form';

type Props = FormProps & { email: string; resetEmailSent: boolean; onSubmit: (email: string) => void };

const confirmation = (email: string) =>
  `An email has been sent to ${email} with instructions on how to reset your password.\n\nIf you do not receive an email within the next few minutes please check your details and try again.`;

/**
 * Problem gets the failure's whole text here, whether or not it names a field, because the field
 * itself shows no refusal.
 */
export function ForgotPasswordView({ email: known, resetEmailSent, busy, failure, onSubmit, onBack }: Props) {
  // The hook sits outside the form, so the address outlives it and can be named in the
  // confirmation.
  const email = useEmail(known, known !== '');
  // The keyboard's submit key gets here too, past the disabled button, hence the check.
  const submit = () => isFilled(email) && onSubmit(email.value);
  return (
    <>
      <BackHeader title="Forgot Password" theme="signup_modal,forgot_password_header" onBack={onBack} />
      <Sheet.Body>
        {resetEmailSent ? (
          <Line>{confirmation(email.value)}</Line>
        ) : (
          <>
            <Line>We'll send you an email with a link to reset your password.</Line>
            <Fields themes={['content_modal,form_container']}>
              <Field label="Email address" kind="email" keepLabel autoFocus onSubmitEditing={submit} {...email.field} />
            </Fields>
            <Problem text={failure?.text} />
            <FormButton
              title="Send reset email"
              theme="signup_modal,reset_password_button_container"
              disabled={!isFilled(email)}
              loading={busy}
              onPress={submit}
            />
          </>
        )}
        <Foot />
      </Sheet.Body>
    </>
  );
}
