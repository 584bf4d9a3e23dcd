import { StyleSheet, View } from 'react-native';
import { canChangeTime } from '@/core/checkout/time/change-time';
import { orderTimeText } from '@/core/checkout/time/time-text';
import { isPickup } from '@/core/model/order-type';
import { typeDataTexts } from '@/core/setup/order-type-data';
import { themed } from '@/core/theme';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { CateringAlert, NoDrivers } from './hold-ups';
import { placeText } from './place-text';
import type { Shown } from './steps';

type RowProps = { of: 'order_time' | 'order_type'; caption: string; text?: string; onChange?: () => void };

function Row({ of, caption, text, onChange }: RowProps) {
  const look = <Style extends object>(block: string, own?: Style) =>
    themed(`checkout,alt_order_info_section,${of},${block}`, own);
  return (
    <Touchable
      disabled={!onChange}
      onPress={onChange}
      style={[of === 'order_type' && styles.second, look('container', styles.row)]}
    >
      <View style={look('text_container', styles.texts)}>
        <Text style={look('title_text', type.detail)}>{caption}</Text>
        <Text numberOfLines={of === 'order_type' ? 1 : undefined} style={look('body_text', type.strong)}>
          {text}
        </Text>
      </View>
      {onChange && (
        <View style={look('button_container')}>
          <Text style={themed(['buttons,button_link,text', 'checkout,action_button,text'], type.label)}>Change</Text>
        </View>
      )}
    </Touchable>
  );
}

/** When and where, on one card. */
export function OrderCard(shown: Shown) {
  const { time, context, bill, steps } = shown;
  const changeOrderType = context.kiosk ? undefined : steps.changeOrderType;
  return (
    <>
      <View style={themed('checkout,alt_container', styles.card)}>
        <Row
          of="order_time"
          caption="Order Time"
          text={orderTimeText(time, context, bill.cart)}
          onChange={canChangeTime(time, context, bill.cart) ? steps.changeTime : undefined}
        />
        <Row
          of="order_type"
          caption={`${context.orderType.name} ${isPickup(context.orderType) ? 'From' : 'To'}`}
          text={placeText(context)}
          onChange={changeOrderType}
        />
        {typeDataTexts(context.orderType, context.typeData).map(({ name, text }) => (
          <Row key={name} of="order_type" caption={name} text={text} onChange={changeOrderType} />
        ))}
      </View>
      <NoDrivers {...shown} />
      <CateringAlert {...shown} />
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    paddingHorizontal: space.large,
    borderWidth: 1,
    borderColor: colours.line,
    borderRadius: radius.large,
    backgroundColor: colours.paper,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium, paddingVertical: space.medium },
  second: { borderTopWidth: 1, borderTopColor: colours.line },
  texts: { flex: 1 },
});
