import { Platform } from 'react-native';
import { SQIPCardEntry, SQIPCore } from 'react-native-square-in-app-payments';
import { appState } from '@/platform/app-state';
import { settings } from '@/platform/settings';
import type { CardEntry } from './contract';

const black = { r: 0, g: 0, b: 0 };
const white = { r: 255, g: 255, b: 255 };

function initialiseSquare(saveButtonTitle: string) {
  SQIPCore.setSquareApplicationId(settings.SQUARE_APPLICATION_ID);
  if (Platform.OS !== 'ios') return;
  SQIPCardEntry.setIOSCardEntryTheme({
    saveButtonTitle,
    keyboardAppearance: 'Light',
    tintColor: black,
    saveButtonTextColor: white,
  });
}

/** Milliseconds in which Square tells of the end of its form, once that has gone. */
const farewell = 2000;

export const cardEntry: CardEntry = {
  available: settings.SQUARE_APPLICATION_ID !== '',
  open: (buttonTitle) =>
    new Promise((resolve) => {
      let entered: string | null = null;
      // Android takes the form away, and tells nobody, when the app is opened by its icon, a link or a message.
      const stop = appState.subscribe((state) => {
        if (Platform.OS === 'android' && state === 'active')
          setTimeout(() => appState.current() === 'active' && end(entered), farewell);
      });
      const end = (nonce: string | null) => {
        stop();
        resolve(nonce);
      };
      initialiseSquare(buttonTitle);
      const collectPostalCode = false;
      SQIPCardEntry.startCardEntryFlow(
        collectPostalCode,
        ({ nonce }) => {
          if (!nonce) return { success: false, errorMessage: 'Please check your payment details and try again' };
          entered = nonce;
          return { success: true, onCardEntryComplete: () => end(nonce) };
        },
        () => end(null),
      );
    }),
};
