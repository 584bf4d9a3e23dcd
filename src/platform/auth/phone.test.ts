const mockVerify = jest.fn(() => ({ on: () => {} }));
jest.mock('@react-native-firebase/auth', () => ({ getAuth: () => ({}), verifyPhoneNumber: mockVerify }));
jest.mock('./providers', () => ({ providers: {} }));

const { auth } = jest.requireActual<typeof import('./index')>('./index.ts');

test('a code is texted again to a number that has just had one', () => {
  for (const number of ['+61491570156', '+61491570156', '+61491570110']) auth.textCode(number, () => {});
  const isForced = mockVerify.mock.calls.map((given: unknown[]) => given[3]);
  expect(isForced).toEqual([false, true, false]);
});
