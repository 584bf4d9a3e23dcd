import { Lifetime } from '@/core/lifetime/lifetime';
import { navigation } from '@/core/navigation';
import { openScenes } from '@/core/navigation/routes';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';
import { isKioskInUse, leaveKiosk } from './session';

/** When a customer last touched the screen, in milliseconds. */
let lastTouch = 0;

export const noteTouch = () => {
  lastTouch = Date.now();
};

export type InactivityTimes = {
  /** Milliseconds without a touch until "Still Thinking?" is asked. */
  inactivityTimer: number;
  /** Milliseconds that the customer has to answer it. */
  forceTimeOutTimer: number;
};

/** The idle times that the theme sets for a screen. */
export const inactivityTimes = (screen: 'menu' | 'product' | 'checkout'): InactivityTimes => ({
  inactivityTimer: configured(`${screen},inactivity_timer`, 0) || 120_000,
  forceTimeOutTimer: configured(`${screen},force_timeout_timer`, 0) || 60_000,
});

/** One for each open screen with idle times of its own. The last one applies. */
const watches: { times: () => InactivityTimes }[] = [];

/** Ends with the current idle wait, or with the question that followed it. */
let waiting = new Lifetime();

const tick = 1000;

async function ask({ forceTimeOutTimer }: InactivityTimes) {
  // Nobody orders at the kiosk's home, so there is nobody to ask.
  if (openScenes.get().length === 1) return leaveKiosk();
  waiting.end();
  const question = new Lifetime();
  waiting = question;
  const giveUp = () => {
    question.end();
    leaveKiosk();
  };
  // An answer given in the last second may not have arrived yet: the sheet fades out before it reports it.
  const runOut = () => (Date.now() - lastTouch < tick ? question.after(tick, runOut) : giveUp());
  question.after(forceTimeOutTimer, runOut);

  const answer = await navigation.ask('stillThinking', { deadline: Date.now() + forceTimeOutTimer }, question);
  if (question.ended) return;
  if (answer === 'start-again') giveUp();
  else waitAnew();
}

let holds = 0;

function waitAnew() {
  waiting.end();
  waiting = new Lifetime();
  const watch = watches.at(-1);
  if (!watch || holds > 0) return;
  noteTouch();
  waiting.every(tick, () => {
    const times = watch.times();
    // The confirmation has its own timer for the way home.
    if (Date.now() - lastTouch >= times.inactivityTimer && !navigation.isOpen('kioskOrderConfirmation'))
      void ask(times);
  });
}

/** Restarts the idle wait on typing, which the app doesn't see as touches, and closes an open question. */
export const clearTimerOnTyping = () => waitAnew();

/**
 * Asks "Still Thinking?" after a time without a touch, and gives the order up when nobody answers. `beneath`: only while
 * no other watch sets its own times. Returns the function that stops the watch.
 */
export function watchInactivity(times: () => InactivityTimes, { beneath = false } = {}): () => void {
  const watch = { times };
  if (beneath) watches.unshift(watch);
  else watches.push(watch);
  waitAnew();
  return () => {
    watches.splice(watches.indexOf(watch), 1);
    waitAnew();
  };
}

/**
 * Watches for as long as the kiosk holds anything of a customer, whichever screen shows. Returns the function that stops
 * that.
 */
export function watchKiosk(): () => void {
  let stop: (() => void) | undefined;
  const follow = () => {
    if (isKioskInUse()) stop ??= watchInactivity(() => inactivityTimes('menu'), { beneath: true });
    else {
      stop?.();
      stop = undefined;
    }
  };
  const stops = [store.subscribe(follow), openScenes.subscribe(follow)];
  return () => {
    for (const each of stops) each();
    stop?.();
  };
}

const longestHold = 5 * 60_000;

/**
 * Suspends the idle timeout during a payment, for five minutes at most, and closes its question. Returns the function
 * that resumes it.
 */
export function holdInactivity(): () => void {
  const hold = new Lifetime();
  const count = (change: number) => {
    holds += change;
    waitAnew();
  };
  count(1);
  hold.add(() => count(-1));
  hold.after(longestHold, () => hold.end());
  return () => hold.end();
}
