/*
 * Holds the form state and the fields for a customer's details, and the three fields for changing
 * a password. `useDetails` turns the customer's record into field values and says whether they are
 * complete; the page keeps that result, passes it to `DetailFields` and reads the values back when
 * saving. `PasswordFields` keeps no text itself and reports each edit to its owner.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Passwords } from '@/core/account/password';
import { dateDigits } from '@/core/contact/birth-date';
import { contactOf, isRelayAddress } from '@/core/model/contact';
import type { SignedInCustomer } from '@/core/model/customer';
import { configured, themed } from '@/core/theme';
import { BirthDateField, isFilled, useBirthDate, useEmail, useMobile, useName } from '@/features/sign-in/fields';
import { Field, type FieldHandle, useMarkedInSight } from '@/ui/form';
import { space } from '@/ui/look';

/** The fields begin with the customer's record, and don't follow it. */
export function useDetails(user: SignedInCustomer) {
  const opening = contactOf(user);
  const firstName = useName(opening.firstName ?? '');
  const lastName = useName(opening.lastName ?? '');
  const email = useEmail(opening.email ?? '');
  const mobile = useMobile(opening.mobile ?? '');
  // A guest has no record to take a date from and so begins without one.
  const dob = useBirthDate(user ? dateDigits(user.dob ?? '') : '');
  // The email counts even when its field is hidden as a relay address. The birth date is judged by
  // its own `passes`, not by `isFilled` like the other four.
  const isComplete = [firstName, lastName, email, mobile].every(isFilled) && dob.passes;
  return { firstName, lastName, email, mobile, dob, isComplete };
}

/**
 * A function, so that the theme is read at each drawing and not just once at load.
 */
const fieldStyles = () => ({
  box: themed('personal_details,border'),
  label: themed('personal_details,input,label,text'),
  input: themed('personal_details,input,value,text'),
});

type DetailProps = { details: ReturnType<typeof useDetails>; isGuest: boolean };

export function DetailFields({ details: { firstName, lastName, email, mobile, dob }, isGuest }: DetailProps) {
  // These refs form the chain that `next` follows: first name, last name, email, phone. A customer
  // can't edit the email, so their last name leads straight to the phone.
  const lastNameBox = useRef<FieldHandle>(null);
  const emailBox = useRef<FieldHandle>(null);
  const mobileBox = useRef<FieldHandle>(null);
  // The two names share one line, each with `flex: 1` for an equal part; the fields below have the
  // full width.
  const upper = { styles: fieldStyles(), style: styles.half };
  const lower = { styles: fieldStyles() };
  return (
    <>
      <View style={styles.names}>
        <Field label="First name" kind="givenName" next={lastNameBox} {...firstName.field} {...upper} />
        <Field
          ref={lastNameBox}
          label="Last name"
          kind="familyName"
          next={isGuest ? emailBox : mobileBox}
          {...lastName.field}
          {...upper}
        />
      </View>
      {!isRelayAddress(email.value) && (
        <Field
          ref={emailBox}
          label="Email address"
          kind="email"
          editable={isGuest}
          next={mobileBox}
          {...email.field}
          {...lower}
        />
      )}
      <Field
        ref={mobileBox}
        label="Phone number"
        placeholder="Mobile number"
        kind="phone"
        {...mobile.field}
        {...lower}
      />
      <BirthDateField
        date={dob}
        label="Date of Birth"
        placeholder="Date of Birth (DD/MM/YYYY)"
        editable={!isFilled(dob)}
        {...lower}
      />
    </>
  );
}

/**
 * Each entry gives the key in `Passwords`, the label and the kind of field. The order is the order
 * on screen and also settles which marked field counts as first. `as const` keeps the keys as
 * literal types, so they can index `passwords` and `problems`.
 */
const passwordFields = [
  ['currentPassword', 'Current password', 'password'],
  ['newPassword', 'New password', 'newPassword'],
  ['newPasswordConfirmed', 'Retype new password', 'newPassword'],
] as const;

type PasswordProps = {
  passwords: Passwords;
  /**
   * The value under a key is the error text shown at that field; a field without a key has no
   * error.
   */
  problems: Partial<Passwords>;
  onChange: (change: Partial<Passwords>) => void;
};

export function PasswordFields({ passwords, problems, onChange }: PasswordProps) {
  // With problems at `newPassword` and `newPasswordConfirmed` this is 'newPassword', and only that
  // field receives the ref. Without problems it is undefined, which matches no name, so the ref
  // stays empty.
  const firstMarked = passwordFields.find(([name]) => problems[name])?.[0];
  const marked = useRef<FieldHandle>(null);
  useMarkedInSight(problems, marked);
  // An edit reports just its own field, such as `{ newPassword: 'abc' }`, so the owner must merge
  // it into the rest and not replace them.
  return passwordFields.map(([name, label, kind]) => (
    <Field
      key={name}
      ref={name === firstMarked ? marked : undefined}
      label={label}
      kind={kind}
      value={passwords[name]}
      error={problems[name]}
      onChangeText={(text) => onChange({ [name]: text })}
      placeholderTextColor={configured('profile_details,input_placeholder_color', '#777')}
      styles={fieldStyles()}
    />
  ));
}

const styles = StyleSheet.create({ names: { flexDirection: 'row', gap: space.medium }, half: { flex: 1 } });
