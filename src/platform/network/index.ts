import NetInfo from '@react-native-community/netinfo';
import type { Network } from './contract';

export const network: Network = {
  subscribe: (listener) => NetInfo.addEventListener(({ isConnected }) => listener({ connected: isConnected })),
  refresh: () => void NetInfo.refresh().catch(() => {}),
};
