import { selectedSite } from '@/core/catalogue/site';
import { store } from '@/core/state/store';
import { configured, isTruthy } from '@/core/theme';
import { SentryLoggingService } from '@/platform/logging';
import { sessionRecording } from '@/platform/session-recording';

const { captureMessage, captureException, setClarityTagging, setTag } = SentryLoggingService;

function getLoggingMetadata() {
  const site = selectedSite();
  const { kiosk_id, name } = store.getState().kioskMode;
  return Object.entries({ site_id: site?.id, kiosk_id, site_name: site?.name, kiosk_name: name });
}

/** Tags the crash reports with this kiosk and its site. */
export function tagReports() {
  for (const [key, value] of getLoggingMetadata()) setTag(key, value);
}

/** Sets up the session recording, paused until a customer starts an order. */
export async function initSessionRecording() {
  const projectId = configured('clarity_project_id', '');
  if (!isTruthy('is_clarity_enabled') || !projectId) return;
  try {
    captureMessage('Clarity: initializing', `projectId: ${projectId}, logLevel: None`);
    const { kiosk_id } = store.getState().kioskMode;
    if (!kiosk_id) throw new Error('A kiosk without an id is not recorded');
    sessionRecording.start(projectId, String(kiosk_id));
    await Promise.all(getLoggingMetadata().map(([key, value]) => value && setClarityTagging(key, value)));
    const id = await sessionRecording.sessionId();
    if (!id || (await sessionRecording.isPaused())) return;
    const result = await sessionRecording.pause();
    captureMessage('Clarity: pausing the current session', `currentSessionId: ${id}, result: ${result}`);
  } catch (cause) {
    captureException(cause);
  }
}

export async function resumeRecording() {
  if (await sessionRecording.isPaused())
    captureMessage('Clarity: resuming the current session', `result: ${await sessionRecording.resume()}`);
}
