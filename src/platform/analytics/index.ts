import { getAnalytics, logEvent, setUserProperty } from '@react-native-firebase/analytics';
import { AEMReporterIOS, AppEventsLogger } from 'react-native-fbsdk-next';
import type { Analytics } from './contract';

export const analytics: Analytics = {
  log: (event, parameters) => logEvent(getAnalytics(), event, parameters),
  setUserProperty: (name, value) => void setUserProperty(getAnalytics(), name, value),
  logForCampaigns: (event, value, currency, parameters) => {
    AppEventsLogger.logEvent(event, value, parameters);
    AEMReporterIOS.logAEMEvent(event, value, currency, parameters);
  },
};
