/*
 * Checks in which order, and for whom, check-ins and check-outs are sent. A check-in stays open
 * until a test calls `answer`, so what follows it can be seen waiting in the queue. Real timers
 * run here, and `settled` lets pending promises go on before `sent` is read.
 */
import { api } from '@/core/backend';
import * as client from '@/core/backend/client';
import { forgetKioskCustomer } from '@/core/kiosk/session';
import type { Company } from '@/core/model/company';
import { setCompany, setSelectedStore, setUser, updateKioskEnabled } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { checkIn, checkOut } from './counter';

let sent: string[];
let answer: () => void;

const settled = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  store.dispatch(setCompany({ id: 1 } as Company));
  store.dispatch(setSelectedStore(7));
  store.dispatch(setUser({ id: 5 }));
  sent = [];
  jest.spyOn(api, 'checkIn').mockImplementation(({ customer_id, site_id }) => {
    sent.push(`${customer_id} in at ${site_id}`);
    return new Promise((resolve) => {
      answer = () => resolve(true);
    });
  });
  jest.spyOn(api, 'checkOut').mockImplementation(async ({ customer_id, site_id }) => {
    sent.push(`${customer_id} out at ${site_id}`);
    return true;
  });
});

test('a check-out waits for the check-in, and names its site unless it is given one', async () => {
  // No check-in is remembered yet, so this names the selected site 7. The check-in below makes the
  // memory hold 2, which `checkOut` reads only when its turn comes.
  await checkOut();
  const all = Promise.all([checkIn(2), checkOut(), checkOut(3)]);
  await settled();
  expect(sent).toEqual(['5 out at 7', '5 in at 2']);
  answer();
  expect(await all).toEqual([true, true, true]);
  expect(sent.slice(2)).toEqual(['5 out at 2', '5 out at 3']);
});

test('what one customer asked for is not sent for the next', async () => {
  const all = Promise.all([checkIn(2), checkOut()]);
  await settled();
  // The check-out was queued for customer 5; in its turn it finds 6 signed in and answers false
  // without a request.
  store.dispatch(setUser({ id: 6 }));
  answer();
  expect((await all)[1]).toBe(false);
  expect(sent).toEqual(['5 in at 2']);
});

test('whoever walks off from a kiosk is checked out, though they are signed out at once', async () => {
  jest.spyOn(client, 'resolveToken').mockResolvedValue('theirs');
  store.dispatch(updateKioskEnabled(true));
  void checkIn(2);
  await settled();
  // Ends the session to which `checkIn` added a check-out holding customer 5's id and token; it
  // still queues behind the open check-in.
  forgetKioskCustomer();
  store.dispatch(setUser({ id: 6 }));
  answer();
  await settled();
  expect(sent).toEqual(['5 in at 2', '5 out at 2']);
  expect(api.checkOut).toHaveBeenLastCalledWith(expect.objectContaining({ accessToken: 'theirs' }));
  store.dispatch(updateKioskEnabled(false));
});
