import { auth } from '@/platform/auth';
import { changePassword, passwordProblems, passwordResetInvalid } from './password';

test.each([
  // Typed: current, new, again. Then: holds the button back, outcome, what the service is asked.
  [['', '', ''], false, 'unasked', []],
  [['old', '', ''], true, 'unasked', []],
  [['', 'pizza-day', 'pizza-day'], true, 'unasked', []],
  [['pizza-day', 'pizza-day ', 'pizza-day'], true, 'unasked', []],
  [['old', 'pizza-day', 'pizza-dya'], true, 'refused', []],
  [['old', 'short ', 'short'], true, 'refused', [['old', 'short']]],
  [['old ', ' pizza-day ', 'pizza-day'], false, 'changed', [['old ', 'pizza-day']]],
])('%j', async ([currentPassword, newPassword, newPasswordConfirmed], invalid, outcome, asked) => {
  jest.spyOn(console, 'warn').mockReturnValue();
  const change = jest
    .spyOn(auth, 'changePassword')
    .mockImplementation(async (_, next) => (next.length < 6 ? 'auth/weak-password' : 'done'));
  const passwords = { currentPassword, newPassword, newPasswordConfirmed };
  expect([passwordResetInvalid(passwords), await changePassword(passwords)]).toEqual([invalid, outcome]);
  expect(change.mock.calls).toEqual(asked);
});

test.each([
  ['the current one alone, which the device may fill in', ['old', '', ''], []],
  ['all three', ['old', 'pizza-day', 'pizza-day'], []],
  ['no repetition', ['old', 'pizza-day', ''], ['newPasswordConfirmed']],
  ['only a repetition', ['', '', 'pizza-day'], ['currentPassword', 'newPassword']],
  ['the old one again', ['pizza-day', 'pizza-day', 'pizza-day'], ['newPassword']],
])('of %s, what is marked', (_, [currentPassword, newPassword, newPasswordConfirmed], marked) => {
  expect(Object.keys(passwordProblems({ currentPassword, newPassword, newPasswordConfirmed }))).toEqual(marked);
});
