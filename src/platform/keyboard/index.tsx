import type { Ref } from 'react';
import {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewRef,
  KeyboardProvider,
  KeyboardStickyView,
} from 'react-native-keyboard-controller';
import type { KeyboardViews } from './contract';

export const KeyboardRoot: KeyboardViews['KeyboardRoot'] = KeyboardProvider;

export const ClearOfKeyboard: KeyboardViews['ClearOfKeyboard'] = (props) => (
  <KeyboardAvoidingView behavior="padding" {...props} />
);

export const ScrollsToField: KeyboardViews['ScrollsToField'] = ({ ref, clearance, ...rest }) => (
  <KeyboardAwareScrollView ref={ref as Ref<KeyboardAwareScrollViewRef>} bottomOffset={clearance} {...rest} />
);

export const AboveKeyboard: KeyboardViews['AboveKeyboard'] = ({ spare, ...rest }) => (
  <KeyboardStickyView offset={{ opened: spare }} {...rest} />
);
