import type { AppState } from './app-state';
import { store } from './store';

/** Whether staff have made this device a kiosk. It serves as a selector too. */
export const inKiosk = (state: AppState = store.getState()) => state.kioskMode.enabled === true;
