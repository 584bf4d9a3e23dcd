import { BackHandler } from 'react-native';
import type { OnBack } from './contract';

export const onBack: OnBack = (leave, inView) => {
  const listener = BackHandler.addEventListener('hardwareBackPress', () => {
    if (!inView()) return false;
    leave();
    return true;
  });
  return () => listener.remove();
};
