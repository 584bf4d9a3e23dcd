import { createContext, useContext } from 'react';
import { Text as PlainText, Platform, StyleSheet, type TextProps, type TextStyle } from 'react-native';
import { fonts } from './fonts';
import { enterKey } from './keys';

export type { TextProps };

/** Whether a text stands inside another one, whose font it then shares. */
const Within = createContext(false);

/** The app's text: the brand's font, at the size that the design gives it whatever the device's font size is. */
export function Text({ style, children, ...rest }: TextProps) {
  const nested = useContext(Within);
  const mayNest = typeof children === 'object';
  return (
    <PlainText
      allowFontScaling={false}
      {...rest}
      {...(rest.role === 'link' && enterKey)}
      style={nested ? style : [styles.text, style]}
    >
      {mayNest ? <Within value={true}>{children}</Within> : children}
    </PlainText>
  );
}

/** In a browser's row a text would make room for others, and yet never be narrower than its longest word. */
const asOnPhones = Platform.select<TextStyle>({ web: { flexShrink: 0, minWidth: 0 } });

const styles = StyleSheet.create({ text: { fontFamily: fonts.regular, ...asOnPhones } });
