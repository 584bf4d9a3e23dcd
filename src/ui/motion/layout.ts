import { LayoutAnimation } from 'react-native';

/** On phones, what the next drawing moves glides to its place. */
export const easeNextLayout = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
