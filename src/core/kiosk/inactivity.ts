import { Lifetime } from '@/core/lifetime/lifetime';
import { navigation } from '@/core/navigation';
import { configured } from '@/core/theme';
import { leaveKiosk } from './way-home';

/** On any screen of the kiosk. */
let lastTouch = 0;

export const noteTouch = () => {
  lastTouch = Date.now();
};

export type InactivityTimes = {
  /** Milliseconds without a touch before the customer is asked. */
  inactivityTimer: number;
  /** Milliseconds that the customer has for an answer. */
  forceTimeOutTimer: number;
};

/** The times that the theme gives for a screen. */
export const inactivityTimes = (screen: 'menu' | 'product' | 'checkout'): InactivityTimes => ({
  inactivityTimer: configured(`${screen},inactivity_timer`, 0) || 120_000,
  forceTimeOutTimer: configured(`${screen},force_timeout_timer`, 0) || 60_000,
});

/** The one that began last asks. */
const watches: { times: () => InactivityTimes }[] = [];

/** The present wait, and the question that follows it. */
let waiting = new Lifetime();

const tick = 1000;

async function ask({ forceTimeOutTimer }: InactivityTimes) {
  waiting.end();
  const question = new Lifetime();
  waiting = question;
  const giveUp = () => {
    question.end();
    leaveKiosk();
  };
  // An answer in the last moment is still on its way: the question closes before it is told.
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
    // The thank-you screen goes home by itself.
    if (Date.now() - lastTouch >= times.inactivityTimer && !navigation.isOpen('kioskOrderConfirmation'))
      void ask(times);
  });
}

/** The keys on a screen are no touch that the app sees. Whoever types is still there, and needn't answer. */
export const clearTimerOnTyping = () => waitAnew();

/** Asks a kiosk's customer who stopped touching the screen; without an answer the order is given up. Answers how to stop. */
export function watchInactivity(times: () => InactivityTimes): () => void {
  const watch = { times };
  watches.push(watch);
  waitAnew();
  return () => {
    watches.splice(watches.indexOf(watch), 1);
    waitAnew();
  };
}

const longestHold = 5 * 60_000;

/** Nobody is asked whose money is on its way, and a question that is open is withdrawn. Answers how to end that. */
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
