import { Alert, Share } from 'react-native';
import type { Dialogs } from './contract';

export const dialogs: Dialogs = {
  alert: (text) => Alert.alert(text),
  share: async (content) => void (await Share.share(content)),
};
