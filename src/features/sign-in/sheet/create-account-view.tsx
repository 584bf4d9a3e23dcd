/*
 * Collects what a new account needs and hands it to onSubmit as one object. The field hooks hold
 * the typed values, prefilled where a proven number already brought a customer record, and the
 * submit button stays disabled until they all pass. Sending is the parent's work: busy and failure
 * come back as props, and a failure's text lands either under the field it names or above the
 * button.
 */
import { type RefObject, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isTruthy } from '@/core/theme';
import { BackHeader, Fields, Foot, FormButton, Problem } from '@/features/sign-in/blocks';
import {
  BirthDateField,
  isFilled,
  useBirthDate,
  useEmail,
  useFormScroll,
  useMobile,
  useName,
  usePassword,
} from '@/features/sign-in/fields';
import type { ProvenNumber } from '@/features/sign-in/number/steps';
import { device } from '@/platform/device';
import { type Checked, ChoiceRow, Field, type FieldHandle } from '@/ui/form';
import { space, type } from '@/ui/look';
import { Sheet } from '@/ui/sheet';
import { errorAt, type FormProps, generalText, useRefusal } from './form';
import type { NewAccount } from './ways-in';

/**
 * Without proven, the fields all start empty and the mobile number can be edited.
 */
type Props = FormProps & { proven?: ProvenNumber; onSubmit: (account: NewAccount) => void };

/** A field that the device fills in, or that is pasted, hands the focus on. */
const leadingTo = (next: RefObject<FieldHandle | null>, { field }: Checked) => ({
  ...field,
  next,
  onChangeText: (typed: string) => {
    // More than one character added in one change counts as a paste or a fill. From "An", typing
    // on to "Ann" gives 3 > 3 and is ordinary typing, while "Anna" gives 4 > 3 and counts as
    // filled in. A single pasted character is taken for typing.
    const isFilledIn = typed.length > field.value.length + 1;
    // Typed text keeps its spaces, since trimming on each keystroke would swallow the space in
    // "Mary Ann" before the second word begins.
    field.onChangeText(isFilledIn ? typed.trim() : typed);
    if (isFilledIn) next.current?.focus();
  },
});

export function CreateAccountView({ proven, busy, failure, onSubmit, onBack }: Props) {
  const firstName = useName(proven?.customer?.first_name ?? '');
  const lastName = useName(proven?.customer?.last_name ?? '');
  const email = useEmail(proven?.customer?.email ?? '');
  // The birth date is the one detail not taken from the proven customer, so it has to be entered
  // even when the rest is prefilled.
  const dob = useBirthDate();
  const mobile = useMobile(proven?.mobile ?? '');
  const password = usePassword();
  // The theme sets only the starting state of the checkbox. After the first render the customer's
  // own choice holds.
  const [allows_marketing, allowMarketing] = useState(isTruthy('signup_modal,allows_marketing'));

  const { body, toTop, toEnd } = useFormScroll();
  // The first name needs no ref, as it takes the focus on opening and no other field leads to it.
  const lastNameField = useRef<FieldHandle>(null);
  const emailField = useRef<FieldHandle>(null);
  const dobField = useRef<FieldHandle>(null);
  const mobileField = useRef<FieldHandle>(null);
  const passwordField = useRef<FieldHandle>(null);

  // Only these three fields can be pointed out after a refusal. A failure that names no field is
  // shown by Problem instead.
  useRefusal(failure, { email: emailField, mobile: mobileField, password: passwordField });

  // The date carries its own passes flag, so it is checked apart from the fields that isFilled
  // understands.
  const isReady = dob.passes && [firstName, lastName, email, mobile, password].every(isFilled);
  // This doesn't check the values again. It relies on the button, its only caller, being disabled
  // until isReady holds.
  const submit = () =>
    onSubmit({
      firstName: firstName.value,
      lastName: lastName.value,
      email: email.value,
      dob: dob.value,
      mobile: mobile.stored,
      password: password.value.trim(),
      allows_marketing,
    });

  // In the fields below, errorAt is spread last so that a refusal's error replaces what the field
  // hook supplies. It gives an empty object for other fields, which leaves their props as they
  // were.
  return (
    <>
      <BackHeader title="Create account" theme="signup_modal,create_account_header" onBack={onBack} />
      <Sheet.Body ref={body}>
        <Fields themes={['content_modal,form_container']}>
          <View style={styles.names}>
            <Field
              label="First name"
              kind="givenName"
              onFocus={toTop}
              keepLabel
              autoFocus
              style={styles.name}
              {...leadingTo(lastNameField, firstName)}
            />
            <Field
              ref={lastNameField}
              label="Last name"
              kind="familyName"
              onFocus={toTop}
              keepLabel
              style={styles.name}
              {...leadingTo(emailField, lastName)}
            />
          </View>
          <Field
            ref={emailField}
            label="Email address"
            kind="email"
            onFocus={toEnd}
            keepLabel
            {...leadingTo(dobField, email)}
            {...errorAt('email', failure)}
          />
          <BirthDateField ref={dobField} date={dob} onFocus={toEnd} keepLabel next={mobileField} />
          <Field
            ref={mobileField}
            label="Mobile number"
            kind="phone"
            onFocus={toEnd}
            keepLabel
            next={passwordField}
            // The new customer gets the number that was proven.
            editable={!proven}
            {...mobile.field}
            {...errorAt('mobile', failure)}
          />
          <Field
            ref={passwordField}
            label="Password"
            kind="newPassword"
            onFocus={toEnd}
            keepLabel
            {...password.field}
            {...errorAt('password', failure)}
          />
          <ChoiceRow
            kind="checkbox"
            markFirst
            branded
            title={`Send me updates from ${device.appName} with fresh news and promos`}
            chosen={allows_marketing}
            onPress={() => allowMarketing(!allows_marketing)}
            styles={{ title: type.detail }}
          />
        </Fields>
      </Sheet.Body>
      <Problem text={generalText(failure)} />
      <FormButton
        title="Continue"
        theme="signup_modal,signup_button_container"
        disabled={!isReady}
        loading={busy}
        onPress={submit}
      />
      <Foot />
    </>
  );
}

const styles = StyleSheet.create({ names: { flexDirection: 'row', gap: space.medium }, name: { flex: 1 } });
