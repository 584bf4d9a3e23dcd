import { getApps, initializeApp } from '@react-native-firebase/app';
import { get, getDatabase, onValue, ref } from '@react-native-firebase/database';
import { Platform } from 'react-native';
import { settings } from '@/platform/settings';
import type { ConnectLiveDatabase } from './contract';

const name = settings.DT_PROJECT_ID;
const system = Platform.OS === 'ios' ? 'IOS' : 'ANDROID';

/** A project of its own, beside the one for signing in and messages. Its values aren't kept on the device. */
const options = {
  projectId: settings.DT_PROJECT_ID,
  clientId: settings[`DT_${system}_CLIENT_ID`],
  appId: settings[`DT_${system}_APP_ID`],
  apiKey: settings[`DT_${system}_API_KEY`],
  databaseURL: settings.DT_DATABASE_URL,
  storageBucket: settings.DT_STORAGE_BUCKET,
  messagingSenderId: settings.DT_MESSENGER_SENDER_ID,
  persistence: false,
};

export const connectLiveDatabase: ConnectLiveDatabase = async () => {
  if (!name) return null;
  const database = getDatabase(getApps().find((app) => app.name === name) ?? (await initializeApp(options, { name })));
  return {
    once: async (path) => (await get(ref(database, path))).val(),
    on: (path, listener) =>
      onValue(
        ref(database, path),
        (snapshot) => listener(snapshot.val()),
        (cause) => console.warn('The live database stopped telling', path, cause),
      ),
  };
};
