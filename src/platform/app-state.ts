import { AppState } from 'react-native';

/** "inactive" is what iOS says while one of the system's own sheets covers the app. */
export type ForegroundState = 'active' | 'inactive' | 'background';

const known = (state: string): ForegroundState => (state === 'active' || state === 'inactive' ? state : 'background');

export const appState = {
  current: (): ForegroundState => known(AppState.currentState ?? 'active'),
  /** Calls back at every change; answers how to stop. */
  subscribe(listener: (state: ForegroundState) => void): () => void {
    const subscription = AppState.addEventListener('change', (state) => listener(known(state)));
    return () => subscription.remove();
  },
};
