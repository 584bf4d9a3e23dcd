import type { ComponentType, ReactNode, Ref } from 'react';
import type { ScrollView, ScrollViewProps, ViewProps } from 'react-native';

/** What keeps fields and buttons in sight while the keyboard on the screen is up. */
export interface KeyboardViews {
  /** Round the whole app; the others work only inside it. */
  KeyboardRoot: ComponentType<{ children: ReactNode }>;
  /** Gives its content only the room that the keyboard leaves. */
  ClearOfKeyboard: ComponentType<ViewProps>;
  /** Scrolls the focused field to `clearance` points above the keyboard. Not for use inside `ClearOfKeyboard`. */
  ScrollsToField: ComponentType<ScrollViewProps & { ref?: Ref<ScrollView>; clearance: number }>;
  /** Rides on the keyboard, which may cover its lowest `spare` points. */
  AboveKeyboard: ComponentType<ViewProps & { spare: number }>;
}
