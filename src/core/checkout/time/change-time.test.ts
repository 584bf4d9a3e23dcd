import { delivery, type Sample, sampleTime, sampleTimeContext } from '@/core/fixtures/time-context';
import type { CartLine, CartProductEntry } from '@/core/model/cart';
import { initialOrderTime } from '@/core/time/order-time';
import { asapOnOffer, awaitsConfirmation, canChangeTime, withChosenTime } from './change-time';
import { settleTime } from './settle-time';

const cart = [[{ id: 1 } as CartProductEntry]] as CartLine[];

test.each<[string, string, Sample, boolean]>([
  ['while the site trades', '12:00', {}, true],
  ['after closing', '22:00', { orderType: delivery }, true],
  ['without scheduling', '12:00', { orderType: delivery, timed: false }, false],
  ['once the only day is over', '22:00', { rule: 'current_day' }, false],
  ['with no time left to choose', '20:55', { rule: 'current_day' }, false],
  ['at a kiosk', '12:00', { kiosk: true }, false],
  ['for an order of neither kind', '12:00', { orderType: { id: 9, type: 'other' } }, false],
])('the time can be changed or not %s', (_name, now, sample, expected) => {
  const context = sampleTimeContext(now, sample);
  const { time } = settleTime(initialOrderTime, context);
  expect([canChangeTime(time, context, cart), canChangeTime(time, context, [])]).toEqual([expected, false]);
});

test('a saved choice confirms a moved time, and ASAP is offered only where the site takes it', () => {
  const context = sampleTimeContext('12:00', { asap: false });
  const moved = settleTime(initialOrderTime, context).time;
  const chosen = settleTime(withChosenTime(moved, { type: 'custom', at: sampleTime('18:00') }), context).time;
  expect([awaitsConfirmation(moved), awaitsConfirmation(chosen), chosen.at?.hour()]).toEqual([true, false, 18]);
  expect(asapOnOffer(chosen, context)).toEqual({ asapOffline: true, asapAvailable: false });
  expect(withChosenTime(chosen, { type: 'asap', at: chosen.at }).at).toBeNull();
});
