let running = 0;
let waiting: (() => void)[] = [];

/**
 * Marks a payment or an order that must reach its end on the same screen: until then nothing starts the app
 * again. Answers how to take the mark away.
 */
export function beginUninterrupted(): () => void {
  running += 1;
  let over = false;
  return () => {
    if (over) return;
    over = true;
    running -= 1;
    if (running > 0) return;
    const steps = waiting;
    waiting = [];
    for (const step of steps) step();
  };
}

export const isUninterrupted = () => running > 0;

/** Runs a step now, or as soon as no payment or order is under way. */
export function whenInterruptible(step: () => void) {
  if (isUninterrupted()) waiting.push(step);
  else step();
}

let holds = 0;

/**
 * Marks a sign-in, for which people leave the app to read their messages: neither their return nor "RETRY" starts the
 * app again. Links, tapped messages and crashes still do. Answers how to take the mark away, once.
 */
export function holdRestarts(): () => void {
  holds += 1;
  return () => {
    holds -= 1;
  };
}

/** Whether the app may start again by itself, or for a "RETRY". */
export const mayRestart = () => holds === 0 && !isUninterrupted();
