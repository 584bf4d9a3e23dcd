import { api } from '@/core/backend';
import { readerKey } from '@/core/kiosk/paired-reader';
import { navigation } from '@/core/navigation';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';
import { askReaderPermissions } from '@/platform/card-reader';
import { device } from '@/platform/device';
import { deviceStorage } from '@/platform/storage';
import type { Show } from './state';

/** Offers kiosk mode on tablets of the manufacturers that the theme lists, until staff have answered once. */
export function checkAndEnableKioskMode(show: Show) {
  const makers = configured<unknown>('allowed_manufacturers_for_kiosk', null);
  const maker = device.manufacturer.toLowerCase();
  // A brand names its makers in a list or in one text, and every text would hold an unknown maker's empty name.
  const isAllowed = maker !== '' && (Array.isArray(makers) || typeof makers === 'string') && makers.includes(maker);
  if (store.getState().kioskMode.enabled === null && device.isTablet && isAllowed) show({ showKioskModal: true });
}

const setReader = (show: Show, isReaderConnected: boolean) =>
  show({ isReaderConnected, showKioskModal: !isReaderConnected });

/** Offers the set-up again if the backend has deleted this kiosk. Without an answer the kiosk goes on. */
export async function checkIfKioskExists(show: Show) {
  const { kiosk_id } = store.getState().kioskMode;
  if (!kiosk_id) return;
  const answer: unknown = await api.checkIfKioskExists(kiosk_id);
  const exists = answer !== 'DOES_NOT_EXIST';
  if (!exists) deviceStorage.remove(readerKey);
  setReader(show, exists);
}

function checkIfReaderIsConnected(show: Show) {
  if (inKiosk()) setReader(show, deviceStorage.read(readerKey) !== undefined);
}

export function checkKiosk(show: Show) {
  checkAndEnableKioskMode(show);
  checkIfReaderIsConnected(show);
  void checkIfKioskExists(show);
}

/**
 * Opens the kiosk's set-up, once the device's permissions for a card reader are granted. Whoever comes back from it, or
 * refuses, is asked again: without a reader the kiosk has no home.
 */
export async function getAndroidPermissions(show: Show) {
  try {
    const answer = await askReaderPermissions();
    if (answer === 'granted') await navigation.ask('storeSelectorMapView', {});
    if (answer === 'no-bluetooth')
      show({
        message: {
          title: 'Permission error',
          body: 'You need to enable bluetooth permission to use the app. Please enable it from the settings.',
          button: 'Close',
        },
      });
  } catch (cause) {
    console.error('The permissions for the card reader could not be asked for', cause);
  }
  show({ showKioskModal: true });
}
