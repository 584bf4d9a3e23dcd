import { api } from '@/core/backend';
import { whenInterruptible } from '@/core/lifetime/under-way';
import { within } from '@/core/lifetime/within';
import { navigation } from '@/core/navigation';
import { clearOrderItems, saveMenu } from '@/core/state/actions';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { crashes } from '@/platform/crashes';
import { randomId } from '@/platform/crypto';
import { device } from '@/platform/device';
import { reports } from '@/platform/reports';

/** How long a restart waits for the report to be sent, in milliseconds. */
const patience = 5000;
/** A kiosk, where nobody can be asked to try again, waits so long between two restarts. */
const pause = 10_000;
/** A crash so soon after a restart is one that another restart doesn't help. */
const soon = 60_000;

const pass = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

async function writeReport(error: unknown, fatal: boolean) {
  try {
    reports.exception(error);
    const { crashReport } = await import('./crash-report');
    const data = crashReport({
      id: randomId(),
      error,
      fatal,
      scene: navigation.current(),
      device,
      state: store.getState(),
    });
    await api.writeToCrashlog({ data });
  } catch (cause) {
    console.warn('The crash could not be reported', cause);
  }
}

let lastRestart = 0;

const isLoop = () => !inKiosk() && Date.now() < lastRestart + soon;

function startOver() {
  const restart = isLoop() ? { hasFailed: true } : { crashlogReset: true };
  lastRestart = Date.now();
  store.dispatch(clearOrderItems());
  // The stored menu may be what can't be drawn. The next start fetches it anew.
  store.dispatch(saveMenu([]));
  navigation.restart(restart);
}

const known = new Set<string>();

/** Tells the makers of the app. After a fatal error, which leaves no screen to go on with, the app begins again. */
export async function exceptionHandler(error: unknown, fatal: boolean) {
  // An error that comes with every second is one piece of news.
  if (!fatal && known.has(String(error))) return;
  known.add(String(error));
  await within(patience, writeReport(error, fatal), null);
  if (!fatal) return;
  if (!isLoop()) await pass(Math.max(0, lastRestart + pause - Date.now()));
  whenInterruptible(startOver);
}

let installed = false;

export function installCrashHandlers() {
  if (!installed) crashes.listen(exceptionHandler);
  installed = true;
}
