/*
 * Draws the ways into an account that an offer allows: the password form, the providers' buttons
 * and the button for a new account. The offer decides what appears, and a kiosk narrows it
 * further. The view starts nothing itself but reports presses through its callbacks, and the
 * parent answers with busy and failure. Only the password form keeps state, namely the typed
 * address and password.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { inKiosk } from '@/core/state/in-kiosk';
import { themed } from '@/core/theme';
import { Fields, Foot, FormButton, Problem, StepHeader, StepLine, Terms, TextButton } from '@/features/sign-in/blocks';
import { useEmail, usePassword } from '@/features/sign-in/fields';
import { auth } from '@/platform/auth';
import type { Provider } from '@/platform/auth/contract';
import { Field, type FieldHandle } from '@/ui/form';
import { colours, radius, space, type } from '@/ui/look';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { errorAt, generalText, useRefusal } from './form';
import type { Offer } from './offer';
import { WayButton } from './way-button';
import type { Failure } from './ways-in';

type Props = {
  offer: Offer;
  /** What the address field opens with. */
  email: string;
  /**
   * 'form' puts the password form's button in its loading state, and a provider's name does so for
   * that provider's button.
   */
  busy: 'form' | Provider | null;
  failure: Failure | null;
  logIn: (email: string, password: string) => void;
  socialLogin: (provider: Provider) => void;
  /**
   * Gets the address as it stands in the field, unchecked and possibly empty.
   */
  onForgotPassword: (email: string) => void;
  onCreateAccount: () => void;
  onUsePassword: () => void;
};

const notAtKiosk = 'Your account signs in only on your own phone. You can still order here as a guest.';

export function SignInView(props: Props) {
  const { offer, busy, failure, socialLogin, onCreateAccount, onUsePassword } = props;
  // Besides the kiosk rule, a provider is dropped where auth doesn't offer it, so this list can be
  // shorter than the offer's or empty.
  const social = offer.providers
    // A provider keeps its own sign-in on the device, which a kiosk's next customer could use.
    .filter((provider) => !inKiosk() && auth.offers(provider))
    .map((way) => <WayButton key={way} way={way} loading={busy === way} onPress={() => socialLogin(way)} />);
  // A customer whose account has only 'google' gets an offer with neither password nor new
  // account. At a kiosk the filter above also removes the Google button, so this text explains why
  // there is no way in.
  const body = inKiosk() && !offer.password && !offer.newAccount ? notAtKiosk : offer.body;
  // Built once and placed in one of two spots: right below the password form where there is one,
  // otherwise after the providers. That way the "OR" divides it from what stands above.
  const newAccount = offer.newAccount && (
    <>
      <Or />
      <WayButton way="email" onPress={onCreateAccount} />
    </>
  );
  return (
    <>
      <StepHeader title={offer.title} />
      <Sheet.Body>
        {body && <StepLine>{body}</StepLine>}
        {offer.isFromEarlierApp && <NewAppNotice />}
        {offer.password ? <PasswordForm {...props} /> : <Problem text={failure?.text} />}
        <Fields>
          {offer.password && newAccount}
          {social}
          {!offer.password && newAccount}
        </Fields>
        {offer.mayHavePassword && <TextButton title="I already have an account" onPress={onUsePassword} />}
        {offer.newAccount && <Terms />}
        <Foot />
      </Sheet.Body>
    </>
  );
}

/**
 * A component of its own, so that its hooks exist only while the offer has a password. Leaving for
 * another view discards what was typed, and the email prop brings back the address the parent
 * kept.
 */
function PasswordForm({ email: known, busy, failure, logIn, onForgotPassword }: Props) {
  const email = useEmail(known);
  const password = usePassword();
  const emailField = useRef<FieldHandle>(null);
  const passwordField = useRef<FieldHandle>(null);
  useRefusal(failure, { email: emailField });
  const submit = () => {
    // Both checks run before every() looks at the results. Joined with && the password would go
    // unchecked whenever the address fails. Nothing is sent unless both pass.
    if ([email.check(), password.check()].every(Boolean)) logIn(email.value, password.value);
  };
  return (
    <>
      <Fields themes={['content_modal,form_container', 'signup_modal,form_container']}>
        <Field
          ref={emailField}
          label="Email address"
          kind="username"
          next={passwordField}
          {...email.field}
          {...errorAt('email', failure)}
        />
        <Field ref={passwordField} label="Password" kind="password" onSubmitEditing={submit} {...password.field} />
      </Fields>
      <Problem text={generalText(failure)} />
      <FormButton
        title="Sign in"
        theme="signup_modal,signin_button_container"
        loading={busy === 'form'}
        onPress={submit}
      />
      <TextButton
        title="Forgot Password?"
        theme="signup_modal,forgot_password"
        onPress={() => onForgotPassword(email.value)}
      />
    </>
  );
}

/**
 * Pure decoration, hidden from screen readers. The same line element is drawn on both sides of the
 * word.
 */
function Or() {
  const line = <View style={themed('signup_modal,or_horizontal_line', styles.line)} />;
  return (
    <View aria-hidden style={themed('signup_modal,or_container', styles.or)}>
      {line}
      <View style={themed('signup_modal,or_text_container', styles.orBox)}>
        <Text style={themed('signup_modal,or_text', type.caption)}>OR</Text>
      </View>
      {line}
    </View>
  );
}

const NewAppNotice = () => (
  <Fields>
    <View style={styles.notice}>
      <Text style={type.strong}>Sign up for a new account</Text>
      <Text style={styles.noticeText}>
        We’ve got a new app so you’ll need to create a new account with us. Don’t worry, your points & credits will be
        transfered across!
      </Text>
    </View>
  </Fields>
);

/**
 * The styles for the divider are handed to themed together with a theme key, while the notice uses
 * its styles directly. With flex 1 the two lines share the width that the word leaves over.
 */
const styles = StyleSheet.create({
  or: { flexDirection: 'row', alignItems: 'center', marginBottom: space.medium },
  line: { flex: 1, height: 1, backgroundColor: colours.line },
  orBox: { paddingHorizontal: space.medium },
  notice: { gap: space.tiny, padding: space.large, borderRadius: radius.medium, backgroundColor: '#FFF4CC' },
  noticeText: { ...type.detail, color: colours.ink },
});
