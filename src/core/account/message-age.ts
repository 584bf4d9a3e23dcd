import { deviceTime } from '@/core/time/site-time';

/** How long ago a message was sent, or its date once that is a whole day. Both times are in milliseconds. */
export function messageAge(sent: number, now: number) {
  const time = deviceTime(sent);
  return time.diff(now, 'hours') < -23 ? time.format('DD MMM YYYY') : time.from(now);
}
