import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Circle, Rect, Svg } from 'react-native-svg';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours } from '@/ui/look';
import { Text } from '@/ui/text';

const Word = ({ children, color, size = 10 }: { children: string; color: string; size?: number }) => (
  <Text style={{ fontFamily: fonts.bold, fontSize: size, color }}>{children}</Text>
);

const Drawing = ({ children }: { children: ReactNode }) => (
  <Svg width={28} height={18} viewBox="0 0 28 18">
    {children}
  </Svg>
);

const pictures: Record<string, () => ReactNode> = {
  visa: () => (
    <Word color="#1A1F71" size={12}>
      VISA
    </Word>
  ),
  mastercard: () => (
    <Drawing>
      <Circle cx={9} cy={9} r={8.5} fill="#EB001B" />
      <Circle cx={19} cy={9} r={8.5} fill="#F79E1B" fillOpacity={0.9} />
    </Drawing>
  ),
  'american express': () => <Word color="#006FCF">AMEX</Word>,
  paypal: () => <Word color="#003087">PayPal</Word>,
  apple_pay: () => (
    <Word color="#000000" size={12}>
      Pay
    </Word>
  ),
  cash: () => (
    <Drawing>
      <Rect x={1} y={2} width={26} height={14} rx={2} fill={colours.success} />
      <Circle cx={14} cy={9} r={3.5} fill={colours.paper} />
    </Drawing>
  ),
};

export const hasPicture = (name: string) => Object.hasOwn(pictures, name.toLowerCase());

/** The small picture of a card's brand or of a way to pay; a plain card for any other name. */
export const PaymentPicture = ({ of = '', style }: { of?: string; style?: StyleProp<ViewStyle> }) => (
  <View aria-hidden style={[styles.plate, style]}>
    {hasPicture(of) ? pictures[of.toLowerCase()]?.() : <Icon name="credit-card" size={18} />}
  </View>
);

const styles = StyleSheet.create({
  plate: {
    width: 44,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colours.line,
    borderRadius: 6,
    backgroundColor: colours.paper,
  },
});
