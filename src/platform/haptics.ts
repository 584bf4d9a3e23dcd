import { ImpactFeedbackStyle, impactAsync, NotificationFeedbackType, notificationAsync } from 'expo-haptics';
import { Vibration } from 'react-native';

const patterns = {
  impactLight: () => impactAsync(ImpactFeedbackStyle.Light),
  notificationSuccess: () => notificationAsync(NotificationFeedbackType.Success),
  notificationError: () => notificationAsync(NotificationFeedbackType.Error),
};

export type HapticKind = keyof typeof patterns;

export const haptics = {
  play: (kind: HapticKind) => patterns[kind]().catch((cause) => console.warn('The device gave no haptic', cause)),
  vibrate: (milliseconds: number) => Vibration.vibrate(milliseconds),
};
