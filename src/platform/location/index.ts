import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  PermissionStatus,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { Alert, Platform } from 'react-native';
import { type Location, reading } from './contract';

/** Android wants whoever has refused once to be told the reason. */
const explain = () =>
  new Promise<boolean>((resolve) =>
    Alert.alert('Location required', 'Location data will be used to find your nearest store', [
      { text: 'Ask Me Later', onPress: () => resolve(false) },
      { text: 'Cancel', onPress: () => resolve(false) },
      { text: 'OK', onPress: () => resolve(true) },
    ]),
  );

async function mayAsk() {
  if (Platform.OS !== 'android') return true;
  const { status, canAskAgain } = await getForegroundPermissionsAsync();
  return status !== PermissionStatus.DENIED || !canAskAgain || explain();
}

const read = async () =>
  (await getLastKnownPositionAsync({ maxAge: reading.maximumAge })) ??
  getCurrentPositionAsync({ accuracy: Accuracy.High });

export const location: Location = {
  requestPermission: async () => (await mayAsk()) && (await requestForegroundPermissionsAsync()).granted,
  getPosition: () =>
    new Promise((resolve, reject) => {
      // The service has no time limit of its own.
      const timer = setTimeout(() => reject(new Error('No position came in time')), reading.timeout);
      read()
        .then(({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }), reject)
        .finally(() => clearTimeout(timer));
    }),
};
