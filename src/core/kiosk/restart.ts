import { Lifetime } from '@/core/lifetime/lifetime';
import { isUninterrupted } from '@/core/lifetime/under-way';
import { writeNow } from '@/core/state/persistence';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';
import { nextRestart } from '@/core/time/kiosk-day';
import { SentryLoggingService } from '@/platform/logging';
import type { ReportLevel } from '@/platform/reports/contract';
import { restartApp } from '@/platform/restart';
import { deviceStorage } from '@/platform/storage';
import { isKioskInUse } from './session';

/** Logs opening, closing and the daily restart to the crash reports. */
export const logDay = (text: string, level?: ReportLevel) =>
  SentryLoggingService.captureMessage('APP_RESTARTING_DEBUG', text, level);

const restartedKey = 'wasRestarted';

/** Milliseconds that a payment can delay the restart, once its customer has left. */
const longestWait = 5 * 60_000;

/** When the kiosk's home first opened since the app's start, or when it last restarted. */
let lastStart: number | undefined;

let isWaiting = false;

/** Restarts once nobody uses the kiosk. The wait must outlive the kiosk's home, which each order replaces. */
function restartWhenIdle() {
  if (isWaiting) return;
  isWaiting = true;
  const waiting = new Lifetime();
  let deadline = 0;
  const tryNow = () => {
    if (isKioskInUse()) deadline = 0;
    else deadline ||= Date.now() + longestWait;
    if (!deadline || (isUninterrupted() && Date.now() < deadline)) return;
    waiting.end();
    isWaiting = false;
    lastStart = Date.now();
    logDay('Initiating app restart');
    deviceStorage.write(restartedKey, 'true');
    writeNow(store);
    restartApp().catch(SentryLoggingService.captureException);
  };
  waiting.every(1000, tryNow);
  tryNow();
}

/**
 * Restarts the app daily at the theme's `restart_app` time, by the device's clock, or as soon afterwards as nobody uses
 * the kiosk. Returns the function that stops that.
 */
export function scheduleRestart(): () => void {
  const [hour, minute] = ['hour', 'minute'].map((part) => configured(`restart_app,${part}`, 0));
  logDay('Restart time has been updated');
  if (deviceStorage.read(restartedKey) === 'true') {
    logDay('Restart was successful');
    deviceStorage.write(restartedKey, 'false');
  }
  logDay('Scheduling restart');
  lastStart ??= Date.now();
  const isDue = () => Date.now() >= nextRestart(hour, minute, lastStart ?? 0) - 60_000;
  const timer = setInterval(() => isDue() && restartWhenIdle(), 60_000);
  return () => {
    clearInterval(timer);
    logDay('Restart schedule cleared', 'warning');
  };
}
