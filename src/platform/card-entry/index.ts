import { Platform } from 'react-native';
import { SQIPCardEntry, SQIPCore } from 'react-native-square-in-app-payments';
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

export const cardEntry: CardEntry = {
  available: settings.SQUARE_APPLICATION_ID !== '',
  open: (buttonTitle) =>
    new Promise((resolve) => {
      initialiseSquare(buttonTitle);
      const collectPostalCode = false;
      SQIPCardEntry.startCardEntryFlow(
        collectPostalCode,
        ({ nonce }) =>
          nonce
            ? { success: true, onCardEntryComplete: () => resolve(nonce) }
            : { success: false, errorMessage: 'Please check your payment details and try again' },
        () => resolve(null),
      );
    }),
};
