import type { StartState } from './state';

export type FirstScreen = 'update-notice' | 'nothing' | 'ground' | 'onboarding' | 'kiosk-home' | 'home';

type Situation = Pick<StartState, 'appStatus' | 'stage' | 'isReaderConnected'> & {
  appInstalled: boolean;
  inKiosk: boolean;
  openedFromNotification?: boolean;
};

/** What the first scene shows. The home has a panel of its own for a start that failed. */
export function firstScreen({
  appStatus,
  stage,
  isReaderConnected,
  appInstalled,
  inKiosk,
  openedFromNotification,
}: Situation): FirstScreen {
  if (appStatus) return 'update-notice';
  if (stage === 'loading') return openedFromNotification ? 'nothing' : 'ground';
  if (!appInstalled && stage !== 'failed') return 'onboarding';
  if (!inKiosk) return 'home';
  return isReaderConnected ? 'kiosk-home' : 'onboarding';
}
