import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { earlierTryText } from '@/core/payments/messages';
import type { ToldTry } from '@/core/state/pending-orders';
import { themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { slowDoubleTap, WhileArriving } from '@/ui/arriving';
import { Button } from '@/ui/button';
import { Icon } from '@/ui/icon';
import { buttonRoom, colours, column, space, touchSize, type } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

export const Heading = ({ showsMethods, onBack }: { showsMethods: boolean; onBack?: () => void }) => (
  <>
    <Sheet.Title style={themed(['content_modal,title_text', 'payment_modal,title_text'])}>Payment</Sheet.Title>
    {showsMethods && <Text style={themed('payment_modal,alt_title_text', styles.otherTitle)}>Payment method</Text>}
    {onBack && (
      <Touchable label="Back" onPress={onBack} style={themed('payment_modal,back_button,container', styles.back)}>
        <Icon name="arrow-left" style={themed('payment_modal,back_button,icon', styles.arrow)} />
      </Touchable>
    )}
  </>
);

const Prompt = ({ children }: { children: string }) => (
  <Text style={themed('content_modal,body_text', styles.prompt)}>{children}</Text>
);

export const SignInPrompt = ({ onSignIn, onGuest }: { onSignIn: () => void; onGuest: () => void }) => (
  <>
    <Prompt>
      You aren't signed in. To save time and access exclusive deals, why not sign up? It takes about 30 seconds
    </Prompt>
    <View style={themed('payment_modal,button_container', styles.foot)}>
      <Button parent="order_type_modal" title="Create account / sign in" onPress={onSignIn} />
      <Button type="secondary" title="Continue as a guest" onPress={onGuest} />
    </View>
  </>
);

const nothingToPay = 'Your order total is $0. No payment required';

export const MethodPrompt = ({ isFree }: { isFree: boolean }) =>
  isFree ? (
    <>
      <Prompt>{nothingToPay}</Prompt>
      <Text style={styles.small}>{nothingToPay}</Text>
    </>
  ) : (
    <Prompt>Choose your payment method below</Prompt>
  );

type FootProps = {
  surcharges: { name: string; total: number }[];
  missedMinimum?: number;
  earlierTry?: ToldTry;
  children: ReactNode;
};

/** What the chosen method costs and asks for stays in sight with the button. */
export const Foot = ({ surcharges, missedMinimum, earlierTry, children }: FootProps) => (
  <View style={themed('payment_modal,button_container', styles.foot)}>
    {surcharges.map(({ name, total }, place) => (
      <View
        key={name}
        style={[place === 0 && styles.line, themed('payment_modal,surcharge,container', styles.surcharge)]}
      >
        <Text style={themed('payment_modal,surcharge,text', type.detail)}>{name}</Text>
        <Text style={themed('payment_modal,surcharge,cost_text', type.label)}>{`+${priceText(total)}`}</Text>
      </View>
    ))}
    {missedMinimum !== undefined && (
      <Text role="alert" style={themed('payment_modal,minimum_warning,text', styles.warning)}>
        {`The minimum for this payment method is ${priceText(missedMinimum)}. Please select another payment method`}
      </Text>
    )}
    {earlierTry && (
      <Text role="alert" style={styles.earlierTry}>
        {earlierTryText(earlierTry)}
      </Text>
    )}
    {children}
    <Text style={themed('payment_modal,footer_text', styles.small)}>
      All payments are securely processed via our PCI DSS compliant partners
    </Text>
    {/* The button comes to lie where "Checkout" was. */}
    <WhileArriving time={slowDoubleTap} />
  </View>
);

export const inset = { marginHorizontal: space.wide - space.tiny };

const styles = StyleSheet.create({
  otherTitle: { ...type.title, display: 'none', alignSelf: 'center', marginTop: 39, textAlign: 'center' },
  back: {
    position: 'absolute',
    top: 32,
    left: space.medium,
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
  },
  arrow: { fontSize: 20 },
  prompt: { ...type.body, ...column, paddingHorizontal: space.wide, marginVertical: space.small, textAlign: 'center' },
  small: { ...type.caption, ...inset, textAlign: 'center' },
  foot: {
    ...column,
    gap: space.medium,
    paddingTop: space.medium,
    ...buttonRoom,
    paddingBottom: space.large + homeBarHeight,
  },
  line: { paddingTop: space.medium, borderTopWidth: 1, borderTopColor: colours.line },
  surcharge: { ...inset, flexDirection: 'row', justifyContent: 'space-between' },
  earlierTry: { ...type.label, ...inset, textAlign: 'center' },
  warning: { ...type.detail, ...inset, textAlign: 'center', color: colours.error },
});
