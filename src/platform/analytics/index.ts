import { getAnalytics, logEvent, setUserProperty } from '@react-native-firebase/analytics';
import type { Analytics } from './contract';
import { quietly } from './quietly';

export const analytics: Analytics = {
  log: (event, parameters) => void quietly(() => logEvent(getAnalytics(), event, parameters)),
  setUserProperty: (name, value) => void quietly(() => setUserProperty(getAnalytics(), name, value)),
};
