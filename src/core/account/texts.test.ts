import { deviceTime } from '@/core/time/site-time';
import { invitation } from './invitation';
import { messageAge } from './message-age';

test.each([
  ['{{referral_code}} {{ referral_code}} {{referral_code }} {{ referral_code }}', 'A1', 'A1 A1 A1 A1'],
  ['{{referral_code}} or {{referral_code}}', 'A1', 'A1 or {{referral_code}}'],
  ['Use {{referral_code}}', 'CA$$H', 'Use CA$$H'],
])('the invitation "%s" with the code %s', (message, code, text) => {
  expect(invitation(message, code)).toBe(text);
});

test.each([
  ['2026-06-10 09:00', '3 hours ago'],
  ['2026-06-09 12:01', 'a day ago'],
  ['2026-06-09 12:00', '09 Jun 2026'],
  ['2026-06-10 14:00', 'in 2 hours'],
])('at noon on 10 June a message of %s reads "%s"', (sent, text) => {
  expect(messageAge(+deviceTime(sent), +deviceTime('2026-06-10 12:00'))).toBe(text);
});
