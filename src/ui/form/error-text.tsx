import { StyleSheet } from 'react-native';
import { colours, space, type } from '@/ui/look';
import { Text, type TextProps } from '@/ui/text';

/** What is wrong with a field or a form; a screen reader says it as it appears. Without a text it draws nothing. */
export const ErrorText = ({ style, ...rest }: TextProps) =>
  rest.children ? <Text role="alert" aria-live="polite" {...rest} style={[styles.text, style]} /> : null;

const styles = StyleSheet.create({ text: { ...type.detail, marginTop: space.tiny, color: colours.error } });
