import { BlurView, type BlurViewProps } from 'expo-blur';
import { Platform } from 'react-native';

/** Blurs what lies below it on iOS; elsewhere that costs too much, and a plain layer does. */
export const Blur = (props: BlurViewProps) => (Platform.OS === 'ios' ? <BlurView {...props} /> : null);
