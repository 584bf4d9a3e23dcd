import { patience, within } from '@/core/lifetime/within';
import { auth } from '@/platform/auth';

/** The three fields as they are typed. */
export type Passwords = { currentPassword: string; newPassword: string; newPasswordConfirmed: string };

export const noPasswords: Passwords = { currentPassword: '', newPassword: '', newPasswordConfirmed: '' };

const shortest = 6;

/** Signing in trims the password, so a new one that ended in a blank would lock its owner out. */
const read = ({ currentPassword, newPassword, newPasswordConfirmed }: Passwords) =>
  [currentPassword, newPassword.trim(), newPasswordConfirmed.trim()] as const;

/** Something is typed, but not yet a change that could go through. */
export function passwordResetInvalid(passwords: Passwords) {
  const [current, next, again] = read(passwords);
  if (!current && !next && !again) return false;
  return !current || current === next || again !== next || next.length < shortest;
}

/** "unasked": a field is empty, or the new password is the old one. */
export async function changePassword(passwords: Passwords): Promise<'changed' | 'refused' | 'unasked'> {
  const [current, next, again] = read(passwords);
  if (!current || !next || !again) return 'unasked';
  if (again !== next) return 'refused';
  if (current === next) return 'unasked';
  const outcome = await within(patience, auth.changePassword(current, next), 'auth/network-error');
  if (outcome === 'done') return 'changed';
  console.warn('The password was not changed', outcome);
  return 'refused';
}
