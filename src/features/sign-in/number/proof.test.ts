/*
 * Drives NumberProof through its requests with the clock and the text message service replaced.
 * Each request's listener is kept in tell, and a test plays the service by calling it. One request
 * for the first number is already sent before each test, so tell[0] belongs to that and a second
 * send adds tell[1]. A check stays pending until endCheck is called.
 */
import { auth } from '@/platform/auth';
import type { CodeNews } from '@/platform/auth/contract';
import { NumberProof, type Refused, verifyingFailed } from './proof';

const first = { stored: '0491570156', alsoStored: [], international: '+61491570156' };
const second = { stored: '0491570157', alsoStored: [], international: '+61491570157' };
const sent: CodeNews = { kind: 'sent', id: 'a' };

/** Tells of each request, in the order in which they were made; also of those that were stopped. */
let tell: ((news: CodeNews) => void)[];
let endCheck: (refused?: Refused) => void;
let record: jest.Mock;
let proof: NumberProof;

/**
 * Advancing by nothing still lets waiting promises go on, so the proof's awaits continue.
 */
const settle = () => jest.advanceTimersByTimeAsync(0);

beforeEach(() => {
  jest.useFakeTimers();
  tell = [];
  jest.spyOn(auth, 'textCode').mockImplementation((_number, listener) => {
    tell.push(listener);
    return () => {};
  });
  record = jest.fn(async () => undefined);
  const check = () => new Promise<Refused | undefined>((resolve) => (endCheck = resolve));
  proof = new NumberProof({ check, record, isSpentByFailure: true }, () => {});
  proof.send(first);
});

test('a request of which nothing is heard ends', async () => {
  // Holds only while patience is no longer than these 30 seconds.
  await jest.advanceTimersByTimeAsync(30_000);
  expect(proof.state).toMatchObject({ busy: null, error: verifyingFailed });
});

test('late news of a refused request neither brings its code back nor proves the next number', async () => {
  record.mockResolvedValueOnce({ error: 'taken' });
  tell[0]({ kind: 'proven' });
  await settle();
  tell[0](sent);
  expect(proof.state).toEqual({ busy: null, error: 'taken', sentTo: null });
  proof.send(second);
  // This listener belongs to the ended request, so the second number isn't recorded.
  tell[0]({ kind: 'proven' });
  expect(record.mock.calls).toEqual([[first]]);
});

test.each<CodeNews>([sent, { kind: 'failed' }])('%j doesn’t end a check that is running', (news) => {
  tell[0](sent);
  void proof.check('123456');
  tell[0](news);
  expect(proof.state.busy).toBe('checking');
});

test.each([undefined, { error: 'expired' }])(
  'read by the phone beside a check (%j), it is recorded once',
  async (end) => {
    tell[0](sent);
    void proof.check('123456');
    tell[0]({ kind: 'proven' });
    // News during a check merely marks the request as proven, so either end leads to the one
    // recording.
    endCheck(end);
    await settle();
    tell[0]({ kind: 'proven' });
    expect(record.mock.calls).toEqual([[first]]);
  },
);

test('a code is sent again while its field stays, unless that fails', async () => {
  tell[0](sent);
  proof.send(first);
  expect([tell.length, proof.state]).toEqual([2, { busy: 'sending', error: null, sentTo: first }]);
  tell[1]({ kind: 'failed' });
  expect(proof.state).toEqual({ busy: null, error: verifyingFailed, sentTo: null });
});

test('a check that ends after its request was given up proves nothing', async () => {
  tell[0](sent);
  void proof.check('123456');
  proof.giveUp();
  endCheck();
  await settle();
  expect(record).not.toHaveBeenCalled();
});
