import { patience, within } from '@/core/lifetime/within';
import { auth } from '@/platform/auth';
import type { AuthCode } from '@/platform/auth/codes';

/** The three fields as they are typed. */
export type Passwords = { currentPassword: string; newPassword: string; newPasswordConfirmed: string };

export const noPasswords: Passwords = { currentPassword: '', newPassword: '', newPasswordConfirmed: '' };

const shortest = 6;

/**
 * Tries a typed password in each form in which it may have been set: as it is typed, without the blank that a keyboard
 * adds, and without any, since the form for a new account once dropped those within it too.
 */
export async function tryPassword<Success>(typed: string, step: (password: string) => Promise<Success | AuthCode>) {
  const forms = new Set([typed, typed.trim(), typed.replace(/\s/g, '')]);
  let answer: Success | AuthCode = 'auth/wrong-password';
  for (const password of forms) {
    if (answer === 'auth/wrong-password') answer = await step(password);
  }
  return answer;
}

/** A blank at an end is seldom meant. */
const read = ({ currentPassword, newPassword, newPasswordConfirmed }: Passwords) =>
  [currentPassword, newPassword.trim(), newPasswordConfirmed.trim()] as const;

/** Something is typed, but not yet a change that could go through. */
export function passwordResetInvalid(passwords: Passwords) {
  const [current, next, again] = read(passwords);
  if (!current && !next && !again) return false;
  return !current || current === next || again !== next || next.length < shortest;
}

/**
 * By field, what keeps a new password from being tried. The current one alone asks for nothing: the device may have filled
 * it in.
 */
export function passwordProblems(passwords: Passwords): Partial<Passwords> {
  const [current, next, again] = read(passwords);
  if (!next && !again) return {};
  const missing = 'This field is required';
  return {
    ...(!current && { currentPassword: missing }),
    ...(!next && { newPassword: missing }),
    ...(!again && { newPasswordConfirmed: missing }),
    ...(next && next === current && { newPassword: 'This is your current password' }),
  };
}

/** "unasked": a field is empty, or the new password is the old one. */
export async function changePassword(passwords: Passwords): Promise<'changed' | 'refused' | 'unasked'> {
  const [current, next, again] = read(passwords);
  if (!current || !next || !again) return 'unasked';
  if (again !== next) return 'refused';
  if (current === next) return 'unasked';
  const change = tryPassword(current, (password) => auth.changePassword(password, next));
  const outcome = await within(patience, change, 'auth/network-error');
  if (outcome === 'done') return 'changed';
  console.warn('The password was not changed', outcome);
  return 'refused';
}
