import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { PermissionsAndroid, Platform } from 'react-native';
import { type Location, reading } from './contract';

const askAndroid = async () =>
  (await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.ACCESS_FINE_LOCATION, {
    title: 'Location required',
    message: 'Location data will be used to find your nearest store',
    buttonNeutral: 'Ask Me Later',
    buttonNegative: 'Cancel',
    buttonPositive: 'OK',
  })) === PermissionsAndroid.RESULTS.GRANTED;

const read = async () =>
  (await getLastKnownPositionAsync({ maxAge: reading.maximumAge })) ??
  getCurrentPositionAsync({ accuracy: Accuracy.High });

export const location: Location = {
  requestPermission: async () =>
    Platform.OS === 'android' ? askAndroid() : (await requestForegroundPermissionsAsync()).granted,
  getPosition: () =>
    new Promise((resolve, reject) => {
      // The service has no time limit of its own.
      const timer = setTimeout(() => reject(new Error('No position came in time')), reading.timeout);
      read()
        .then(({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }), reject)
        .finally(() => clearTimeout(timer));
    }),
};
