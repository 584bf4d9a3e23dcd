import { type Ref, useContext } from 'react';
import { Platform } from 'react-native';
import {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewRef,
  KeyboardProvider,
  KeyboardStickyView,
} from 'react-native-keyboard-controller';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import type { KeyboardViews } from './contract';

export const KeyboardRoot: KeyboardViews['KeyboardRoot'] = KeyboardProvider;

/** The keyboard is measured in the whole window, the views stand in the app's, which Android's bars shorten. */
function useBars() {
  const insets = useContext(SafeAreaInsetsContext);
  return (Platform.OS === 'android' && insets) || { top: 0, bottom: 0 };
}

export const ClearOfKeyboard: KeyboardViews['ClearOfKeyboard'] = (props) => (
  <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={useBars().top} {...props} />
);

export const ScrollsToField: KeyboardViews['ScrollsToField'] = ({ ref, clearance, ...rest }) => (
  <KeyboardAwareScrollView ref={ref as Ref<KeyboardAwareScrollViewRef>} bottomOffset={clearance} {...rest} />
);

export const AboveKeyboard: KeyboardViews['AboveKeyboard'] = ({ spare, ...rest }) => (
  <KeyboardStickyView offset={{ opened: spare + useBars().bottom }} {...rest} />
);
