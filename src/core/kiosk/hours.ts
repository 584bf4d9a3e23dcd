import { selectedSite } from '@/core/catalogue/site';
import { Newest } from '@/core/lifetime/late-reply';
import type { Lifetime } from '@/core/lifetime/lifetime';
import { Watched } from '@/core/lifetime/watched';
import { patience, within } from '@/core/lifetime/within';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { cover } from '@/core/navigation/loader';
import { store } from '@/core/state/store';
import { kioskOpening } from '@/core/time/kiosk-day';
import { serverClock } from '@/core/time/server-clock';
import { calendarDate, siteTime } from '@/core/time/site-time';
import { tradingBlocks } from '@/core/time/trading-day';
import { SentryLoggingService } from '@/platform/logging';
import { logDay } from './restart';

/** Whether the site is open for pickup, so that the kiosk takes orders. */
export const kioskIsOpen = new Watched(true);

/** Staff have paused orders for now, which are all that a kiosk takes. */
export const isPaused = (site: Site | undefined) => site?.status?.pickup?.asap === false;

const siteNow = () => siteTime(Math.floor(serverClock.now() / 1000) * 1000, selectedSite()?.timezone);

/** Opens or closes the kiosk by the site's pickup hours. Returns the seconds until the next opening or closing. */
function decide() {
  const { hours, timezone } = selectedSite() ?? {};
  const now = siteNow();
  const time = now.format('DD MM YYYY hh:mm');
  const blocks = tradingBlocks(hours, 'pickup', calendarDate(now), timezone);
  const { open, seconds } = kioskOpening(blocks, now);
  kioskIsOpen.set(open);

  logDay(`Checking if store is open at ${time} timezone ${timezone}`);
  if (blocks.length === 0) logDay('No pickup time blocks found', 'warning');
  else logDay(`Pickup time blocks found: ${JSON.stringify(blocks, ['start', 'end', 'closed'])}`);
  logDay(`Store is ${open ? 'open' : 'closed'} at ${time}`);
  const changed = `Store Changed to ${open ? 'Open' : 'Closed'}`;
  if (seconds) logDay(`${changed} and will ${open ? 'close' : 'open'} in ${seconds} seconds`);
  else logDay(`${changed} but no next transition time found.`, 'warning');
  return seconds;
}

/** Opens and closes the kiosk at the site's pickup hours, by the server's clock, until the home screen closes. */
export function followHours(life: Lifetime) {
  const refreshes = new Newest();
  let stopTimer = () => {};
  /** The site's date when the server's time was last known; undefined after a request for it failed. */
  let decidedOn: string | undefined;

  const decideAndWait = () => {
    stopTimer();
    const seconds = decide();
    if (!seconds) return;
    stopTimer = life.after(seconds * 1000, () => {
      // Don't wait for the server's time: its reply may be late.
      decideAndWait();
      void refreshStoreOpenState({ covered: navigation.inFront() === 'auth' });
    });
  };

  async function refreshStoreOpenState({ covered }: { covered: boolean }) {
    const isNewest = refreshes.begin();
    logDay('Checking if store is open');
    const uncover = covered ? life.add(cover()) : undefined;
    const isTold = await within(patience, serverClock.ask(), false);
    uncover?.();
    if (life.ended || !isNewest()) return;
    decidedOn = isTold ? calendarDate(siteNow()) : undefined;
    if (isTold) return decideAndWait();
    logDay('Error fetching system time', 'error');
    SentryLoggingService.captureException(new Error('Failed to fetch server time'));
  }

  let site = selectedSite();
  life.add(
    store.subscribe(() => {
      if (selectedSite() === site) return;
      site = selectedSite();
      // Before the server's time is known, the first answer decides.
      if (decidedOn) decideAndWait();
    }),
  );
  void refreshStoreOpenState({ covered: true });
  life.every(60_000, () => {
    const isNewDay = !kioskIsOpen.get() && decidedOn !== calendarDate(siteNow());
    if (!decidedOn || isNewDay) void refreshStoreOpenState({ covered: false });
  });
}
