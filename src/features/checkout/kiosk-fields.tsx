import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Order } from '@/core/checkout/order';
import { configured, themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { Field, type FieldHandle } from '@/ui/form';
import { colours, column, radius, space, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';

const usualEndings = ['@gmail.com', '@hotmail.com', '@outlook.com'];

/** An ending takes the place of the one that is there, and of an "@" that was typed. */
const withEnding = (address: string, ending: string) =>
  (ending.startsWith('@') ? address.replace(/@.*$/, '') : address) + ending;

/** In a browser a press on an ending would take the focus from the field, and the endings with it. */
const keepsFocus = { onMouseDown: (event: Event) => event.preventDefault() } as object;

type Props = Order['kiosk'] & { onChange: (change: Partial<Order['kiosk']>) => void };

/** A tablet, rather than a kiosk as high as a person. */
const useIsLow = () => useWindowDimensions().height < 1400;

/** Holds a kiosk's fields and buttons. On a tablet the fields stand side by side, and leave the order its room. */
export const KioskFoot = ({ children }: { children: ReactNode }) => (
  <View style={[column, useIsLow() && styles.wide]}>{children}</View>
);

/** The total beside the button, where a few dishes push the page's own out of sight. */
export const TotalInSight = ({ total }: { total: number }) => (
  <View style={styles.total}>
    <Text style={themed('checkout,totals_section,title_text', type.detail)}>Total</Text>
    <Text style={themed('checkout,totals_section,large_cost_text', type.heading)}>{priceText(total)}</Text>
  </View>
);

/** Why "Pay now" can't be pressed: a kiosk's customer can choose no other time. */
export const Closed = ({ why }: { why: string }) => (
  <View role="alert" style={themed('checkout,order_type,closed_container', styles.closed)}>
    <Text style={themed('checkout,order_type,closed_text', type.strong)}>{why}</Text>
  </View>
);

/** The name to call out at a kiosk, and where the receipt goes. */
export function KioskFields({ nameForOrder, emailForReceipt, onChange }: Props) {
  const [isEmailFocus, setEmailFocus] = useState(false);
  const emailField = useRef<FieldHandle>(null);
  return (
    <View style={styles.fields}>
      <View style={themed('checkout,name_for_order,container', styles.field)}>
        <Text style={themed('checkout,order_name,title', styles.title)}>NAME</Text>
        <Text style={themed('checkout,name,sub_title', styles.subtitle)}>
          We’ll call your name out when your order is ready
        </Text>
        <Field
          boxed
          autoFocus={!nameForOrder}
          label="Name"
          kind="name"
          placeholder="..."
          maxLength={30}
          next={emailField}
          value={nameForOrder}
          onChangeText={(text) => onChange({ nameForOrder: text })}
          styles={{
            labelBox: styles.hidden,
            box: themed('checkout,order_name,container'),
            input: themed('checkout,order_name,input'),
          }}
        />
      </View>
      <View style={themed('checkout,email,container', styles.field)}>
        <Text style={themed('checkout,email,title', styles.title)}>Email For Receipt</Text>
        <Text style={themed('checkout,email,sub_title', styles.subtitle)}>Optional For Receipt</Text>
        <Field
          boxed
          ref={emailField}
          label="Email For Receipt"
          kind="email"
          placeholder="..."
          maxLength={400}
          value={emailForReceipt}
          onChangeText={(text) => onChange({ emailForReceipt: text })}
          onFocus={() => setEmailFocus(true)}
          onBlur={() => setEmailFocus(false)}
          styles={{ labelBox: styles.hidden, input: themed('checkout,email,input') }}
        />
      </View>
      {isEmailFocus && (
        <View {...keepsFocus} style={styles.endings}>
          {configured('checkout,email_options', usualEndings).map((ending) => (
            <Touchable
              key={ending}
              onPress={() => onChange({ emailForReceipt: withEnding(emailForReceipt, ending) })}
              style={styles.ending}
            >
              <Text style={type.label}>{ending}</Text>
            </Touchable>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  wide: { maxWidth: 880 },
  total: { marginLeft: space.wide },
  closed: {
    alignItems: 'center',
    margin: space.large,
    padding: space.medium,
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
  fields: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.wide, paddingHorizontal: space.large },
  // In a column of the usual width the second goes below the first. Beside each other, what is typed in stands level.
  field: { flexGrow: 1, flexBasis: 320 },
  title: { ...type.heading, textTransform: 'uppercase' },
  subtitle: { ...type.detail, flexGrow: 1, textTransform: 'uppercase' },
  hidden: { display: 'none' },
  endings: { flexBasis: '100%', flexDirection: 'row', gap: space.small, marginBottom: space.medium },
  ending: {
    flex: 1,
    minHeight: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
});
