import type { TextInputProps } from 'react-native';

const asTyped = { autoCorrect: false, spellCheck: false, autoCapitalize: 'none' } as const;
const name = { ...asTyped, autoCapitalize: 'words' } as const;
const digits = { ...asTyped, inputMode: 'numeric' } as const;

/** The keyboard for what a field holds, and what the device may fill in. */
export const kinds = {
  text: {},
  name: { ...name, autoComplete: 'name' },
  givenName: { ...name, autoComplete: 'given-name' },
  familyName: { ...name, autoComplete: 'family-name' },
  email: { ...asTyped, inputMode: 'email', autoComplete: 'email' },
  /** The e-mail address that goes with a saved password. */
  username: { ...asTyped, inputMode: 'email', autoComplete: 'username' },
  password: { ...asTyped, secureTextEntry: true, autoComplete: 'current-password' },
  newPassword: { ...asTyped, secureTextEntry: true, autoComplete: 'new-password' },
  phone: { ...asTyped, inputMode: 'tel', autoComplete: 'tel' },
  street: { ...name, autoComplete: 'street-address' },
  number: digits,
  cardNumber: { ...digits, autoComplete: 'cc-number' },
  cardExpiry: { ...digits, autoComplete: 'cc-exp' },
  cardCode: { ...digits, autoComplete: 'cc-csc' },
  /** A promotion's or a voucher's code. */
  code: { ...asTyped, autoComplete: 'off' },
  search: { ...asTyped, autoComplete: 'off', returnKeyType: 'search' },
} satisfies Record<string, TextInputProps>;

export type FieldKind = keyof typeof kinds;
