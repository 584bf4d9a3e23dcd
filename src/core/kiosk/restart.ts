import { Lifetime } from '@/core/lifetime/lifetime';
import { isUninterrupted } from '@/core/lifetime/under-way';
import { navigation } from '@/core/navigation';
import { writeNow } from '@/core/state/persistence';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';
import { isLastMinuteBefore } from '@/core/time/kiosk-day';
import { SentryLoggingService } from '@/platform/logging';
import type { ReportLevel } from '@/platform/reports/contract';
import { restartApp } from '@/platform/restart';
import { deviceStorage } from '@/platform/storage';

/** Logs opening, closing and the daily restart to the crash reports. */
export const logDay = (text: string, level?: ReportLevel) =>
  SentryLoggingService.captureMessage('APP_RESTARTING_DEBUG', text, level);

const restartedKey = 'wasRestarted';

/** Milliseconds that a payment can delay the restart. */
const longestWait = 5 * 60_000;

/** Restarts once no payment or confirmation is open. The wait must outlive the kiosk's home, which each order replaces. */
function restartWhenFree() {
  const waiting = new Lifetime();
  const deadline = Date.now() + longestWait;
  const tryNow = () => {
    if ((isUninterrupted() && Date.now() < deadline) || navigation.isOpen('kioskOrderConfirmation')) return;
    waiting.end();
    logDay('Initiating app restart');
    deviceStorage.write(restartedKey, 'true');
    writeNow(store);
    restartApp().catch(SentryLoggingService.captureException);
  };
  waiting.every(1000, tryNow);
  tryNow();
}

/** Restarts the app daily at the theme's `restart_app` time, by the device's clock. Returns the function that stops that. */
export function scheduleRestart(): () => void {
  const [hour, minute] = ['hour', 'minute'].map((part) => Number(configured(`restart_app,${part}`, 0)) || 0);
  logDay('Restart time has been updated');
  if (deviceStorage.read(restartedKey) === 'true') {
    logDay('Restart was successful');
    deviceStorage.write(restartedKey, 'false');
  }
  logDay('Scheduling restart');
  const timer = setInterval(() => isLastMinuteBefore(hour, minute, new Date()) && restartWhenFree(), 60_000);
  return () => {
    clearInterval(timer);
    logDay('Restart schedule cleared', 'warning');
  };
}
