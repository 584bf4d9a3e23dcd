import type { Crashes } from './contract';

export const crashes: Crashes = {
  listen: (listener) => {
    // While developing, the red screen says more. Otherwise the platform would end the app here, although its
    // screens still stand.
    if (!__DEV__) ErrorUtils.setGlobalHandler((error) => listener(error, false));
  },
};
