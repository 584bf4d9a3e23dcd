/** @jest-environment node */
import { api } from '@/core/backend';
import { diallingAt, type PhoneNumber, readNumber } from '@/core/contact/phone-number';
import type { Company } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import { deleteAccount } from '@/core/session/log-out';
import { followSignIn, signOut } from '@/core/session/sign-in';
import { setCompany, setTempUserDetails, setVerifiedNumber } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { NumberProof, type ProofSteps } from '@/features/sign-in/number/proof';
import { forCustomer, forVisitor } from '@/features/sign-in/number/steps';
import { createAccount, logIn, type NewAccount, sendResetEmail, socialLogin } from '@/features/sign-in/sheet/ways-in';
import { auth } from '@/platform/auth';
import { sandboxForTests } from '../sandbox/for-tests';
import { samplePassword } from '../sandbox/identity/people';

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));

const { tell } = sandboxForTests();

const user = () => store.getState().user;

const saying = (text: string, field?: string) => ({ text: expect.stringContaining(text), ...(field && { field }) });
const network = saying('unable to process');

beforeAll(async () => {
  store.dispatch(setCompany((await api.fetchCompany()) as Company));
});

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockReturnValue();
  jest.spyOn(api, 'updateFcmToken').mockResolvedValue();
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue('REQUEST_FAILED');
  followSignIn(() => true);
  await signOut();
  await tell('reset');
});

describe('with a password', () => {
  test('sheet and listener look the customer up once between them', async () => {
    const search = jest.spyOn(api, 'searchCustomer');
    expect(await logIn('mia@example.com', samplePassword)).toBe('done');
    expect(user()).toMatchObject({ first_name: 'Mia' });
    expect(search).toHaveBeenCalledTimes(1);
  });

  test.each<[string, () => unknown, object]>([
    ['the service is out of reach', () => tell('misbehave', { path: 'identity', how: 'silent' }), network],
    ['the search fails', () => jest.spyOn(api, 'searchCustomer').mockResolvedValue('REQUEST_FAILED'), network],
    ['the record has no e-mail', () => jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 1 }), network],
    [
      'the account has no customer',
      () => jest.spyOn(api, 'searchCustomer').mockResolvedValue('INVALID_CUSTOMER'),
      saying('There is no account'),
    ],
  ])('where %s, the person is told and nobody stays signed in', async (_name, prepare, told) => {
    await prepare();
    expect(await logIn('mia@example.com', samplePassword)).toEqual(told);
    expect([user(), auth.currentUser()]).toEqual([false, null]);
  });

  test.each([
    ['pizza day', 'pizza day '],
    [' pizza day', ' pizza day'],
    ['pizzaday', 'pizza day'],
  ])('%j signs in, typed as %j', async (password, typed) => {
    await logIn('mia@example.com', samplePassword);
    await auth.changePassword(samplePassword, password);
    expect(await logIn('mia@example.com', typed)).toBe('done');
  });

  test('a reset says nothing of an unknown address, but doesn’t claim a mail that wasn’t sent', async () => {
    expect(await sendResetEmail('nobody@example.com')).toBe('done');
    await tell('misbehave', { path: 'identity', how: 'silent' });
    expect(await sendResetEmail('mia@example.com')).toEqual(network);
  });
});

describe('a new account', () => {
  const form: NewAccount = {
    firstName: 'Ivy',
    lastName: 'van Dyke ',
    email: 'ivy@example.com',
    dob: '29022000',
    mobile: '0491570006',
    password: 'long enough',
    allows_marketing: false,
  };

  test('has the proven number, whatever the field holds', async () => {
    expect(await createAccount(form, { mobile: '0491570313', customer: null })).toBe('done');
    expect(user()).toMatchObject({
      last_name: 'van Dyke',
      dob: '29/02/2000',
      phone: '0491570313',
      verified_number: '0491570313',
    });
  });

  test.each<[Partial<NewAccount>, object]>([
    [{ mobile: '0491570156' }, saying('phone number already exists', 'mobile')],
    [{ mobile: '0491570159', email: 'sam@example.com' }, saying('phone number already exists', 'mobile')],
    [{ email: 'mia@example.com' }, saying('email address aleady exists', 'email')],
    [{ password: 'weak' }, saying('too weak', 'password')],
  ])('with %j is refused', async (change, told) => {
    expect(await createAccount({ ...form, ...change })).toEqual(told);
    expect([user(), auth.currentUser()]).toEqual([false, null]);
  });

  test.each([
    ['didn’t arrive', false],
    ['arrived, but its reply didn’t', true],
  ])('whose registration %s works at the next try', async (_name, arrives) => {
    const { createCustomer } = api;
    jest.spyOn(api, 'createCustomer').mockImplementationOnce(async (request) => {
      if (arrives) await createCustomer(request);
      return 'REQUEST_FAILED';
    });
    expect(await createAccount(form)).toEqual(network);
    expect(await createAccount(form)).toBe('done');
    expect(user()).toMatchObject({ email: 'ivy@example.com' });
  });

  test('takes over the record from the earlier app whose number was proven', async () => {
    const proven = { mobile: '0491570159', customer: { id: 4, provider: null } };
    expect(await createAccount({ ...form, mobile: proven.mobile }, proven)).toBe('done');
    expect(user()).toMatchObject({ id: 4, loyalty_points: 750 });
  });

  test('has the number as the record has it that it takes over', async () => {
    const create = jest.spyOn(api, 'createCustomer');
    const customer = { id: 4, provider: null, verified_number: '491570313' };
    await createAccount({ ...form, mobile: '0491570313' }, { mobile: '0491570313', customer });
    expect(create.mock.calls[0][0].user).toMatchObject({ phone: '0491570313', verified_number: '491570313' });
  });

  test('is deleted although the reply is lost, and leaves nobody signed in', async () => {
    await createAccount(form);
    const { deleteCustomer } = api;
    const deletion = jest.spyOn(api, 'deleteCustomer').mockResolvedValue('REQUEST_FAILED');
    expect([await deleteAccount(), Boolean(user())]).toEqual([false, true]);
    deletion.mockImplementation((request) => deleteCustomer(request).then(() => 'REQUEST_FAILED'));
    expect([await deleteAccount(), user(), auth.currentUser()]).toEqual([true, false, null]);
  });
});

describe('with a provider', () => {
  test('a new customer gets Apple’s names, and no number that somebody else has proven', async () => {
    store.dispatch(setVerifiedNumber('0491570313'));
    expect(await socialLogin('apple')).toBe('done');
    expect(user()).toMatchObject({ last_name: 'van Dyke', phone: '', verified_number: null });
  });

  test('another account of somebody whose number has one doesn’t get the number too', async () => {
    await socialLogin('google', { mobile: '0491570156', customer: { id: 1, provider: 'google.com' } });
    expect(user()).toMatchObject({ first_name: 'Zoe', verified_number: null });
  });

  test('the names that Apple gave for somebody else don’t wait for the next person', async () => {
    store.dispatch(setTempUserDetails({ givenName: 'Ivy', familyName: 'van Dyke' }));
    await socialLogin('google');
    expect(store.getState().tempUserDetails).toBeNull();
  });

  test.each([
    ['google', 'failed', 'left'],
    ['facebook', 'cancelled', 'left'],
    ['facebook', 'no-email', 'no-email'],
    ['facebook', 'failed', saying('different sign-in method')],
  ] as const)('%s, %s: %j', async (provider, outcome, told) => {
    await tell('signing-in', { provider: outcome });
    expect([await socialLogin(provider), user()]).toEqual([told, false]);
  });
});

describe('a texted code', () => {
  let proof: NumberProof;
  afterEach(() => proof.end());

  const dialling = (country: string) => diallingAt({ country });

  async function send(steps: ProofSteps, typed: string, country = 'AU') {
    const number = readNumber(typed, dialling(country), dialling('AU')) as PhoneNumber;
    await new Promise<void>((sent) => {
      proof = new NumberProof(steps, () => proof.state.sentTo && sent());
      proof.send(number);
    });
    return (await tell('signing-in')).signingIn.texts[0].digits as string;
  }

  test.each([
    ['0491570156', 'AU', { mobile: '0491570156', customer: expect.objectContaining({ id: 1 }) }],
    ['0491-570-156', 'AU', { mobile: '0491570156', customer: expect.objectContaining({ id: 1 }) }],
    ['0491570156', 'BE', { mobile: '+32491570156', customer: null }],
  ])('to %s in %s finds its own customer, but never opens their account', async (typed, country, proven) => {
    const found = jest.fn();
    const search = jest.spyOn(api, 'searchCustomer');
    const digits = await send(forVisitor(found), typed, country);
    await proof.check(digits);
    expect(found).toHaveBeenCalledWith(proven);
    expect([user(), auth.currentUser(), search.mock.calls]).toEqual([false, null, []]);
  });

  test('that is spent isn’t checked again after a failed lookup, and older records lack the 0', async () => {
    const found = jest.fn();
    jest
      .spyOn(api, 'searchCustomerByVerifiedNumber')
      .mockImplementation(async ({ phone }) => (phone === '491570313' ? { id: 9 } : 'INVALID_CUSTOMER'))
      .mockResolvedValueOnce('REQUEST_FAILED');
    const digits = await send(forVisitor(found), '0491570313');
    await proof.check(digits);
    expect(proof.state).toMatchObject({ busy: null, error: expect.stringContaining('problem while verifying') });
    await proof.check(digits);
    expect(found).toHaveBeenCalledWith({ mobile: '0491570313', customer: { id: 9 } });
  });

  test.each<[string, string, () => unknown, string | null, string | null]>([
    ['her own number', '0491570158', () => {}, '0491570158', null],
    ['somebody else’s', '0491570156', () => {}, null, 'verified against another account'],
    [
      'somebody else’s, which an older record has without its 0',
      '0491570313',
      () =>
        jest
          .spyOn(api, 'searchCustomerByVerifiedNumber')
          .mockImplementation(async ({ phone }) => (phone === '491570313' ? { id: 9 } : 'INVALID_CUSTOMER')),
      null,
      'verified against another account',
    ],
    [
      'a number that the service didn’t look at',
      '0491570158',
      () => jest.spyOn(auth, 'linkCode').mockResolvedValue('auth/provider-already-linked'),
      null,
      'Please resend a code',
    ],
  ])('for a customer and %s', async (_name, number, prepare, verified, told) => {
    await logIn('ava@example.com', samplePassword);
    prepare();
    const digits = await send(
      forCustomer(() => {}),
      number,
    );
    await proof.check(digits);
    expect((user() as Customer).verified_number).toBe(verified);
    expect(proof.state.error).toEqual(told && expect.stringContaining(told));
  });
});
