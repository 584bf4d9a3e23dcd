import { StyleSheet, View } from 'react-native';
import { lacksDriver } from '@/core/checkout/button-disabled';
import { canChangeTime } from '@/core/checkout/time/change-time';
import { orderTimeText } from '@/core/checkout/time/time-text';
import { isPickup } from '@/core/model/order-type';
import { streetAddress } from '@/core/model/site';
import { typeDataTexts } from '@/core/setup/order-type-data';
import { isExactlyTrue, themed } from '@/core/theme';
import { statusOf } from '@/core/time/time-context';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Action } from './action';
import { CateringAlert, NoDrivers, noDrivers } from './hold-ups';
import { getOrderTypeAssetUri, orderTypeTitle, placeText } from './place-text';
import type { Shown } from './steps';

const look = <Style extends object>(block: string, own?: Style) => themed(`checkout,order_type,${block}`, own);

const Caption = ({ children }: { children?: string }) => (
  <Text style={look('title_text', type.detail)}>{children}</Text>
);

export const ClassicTitle = ({ children }: { children: string }) => (
  <Text role="heading" style={themed('checkout,title', styles.title)}>
    {children}
  </Text>
);

const TimeLine = ({ time, context, bill: { cart }, steps, action }: Shown & { action: string }) => (
  <View style={look('time_container', styles.time)}>
    <Caption>Time</Caption>
    <View style={styles.line}>
      <Text style={look('time_text', action === 'Change' ? styles.text : styles.pill)}>
        {orderTimeText(time, context, cart)}
      </Text>
      <Action
        title={action}
        label="Change time"
        disabled={!canChangeTime(time, context, cart)}
        onPress={steps.changeTime}
      />
    </View>
  </View>
);

/** The table, or whatever else the order type asks for. */
const TypeData = ({ context: { orderType, typeData } }: Shown) =>
  typeDataTexts(orderType, typeData).map(({ name, text }) => (
    <View key={name}>
      <Caption>{name}</Caption>
      <Text style={look('location_text', type.strong)}>{text}</Text>
    </View>
  ));

function TimeAndPlace(shown: Shown) {
  const { site, orderType, address } = shown.context;
  const inFull = isPickup(orderType) ? streetAddress(site) : address?.address;
  return (
    <View style={look('widget_container')}>
      <TimeLine {...shown} action="Change time" />
      <Caption>{isPickup(orderType) ? 'Location' : 'Address'}</Caption>
      <View style={look('location_container', styles.box)}>
        <Text style={look('location_text', type.strong)}>{placeText(shown.context)}</Text>
        {inFull ? <Text style={look('address_text', type.detail)}>{inFull}</Text> : null}
      </View>
      <TypeData {...shown} />
    </View>
  );
}

function OrderTypeBlock(shown: Shown) {
  const { time, context, steps } = shown;
  const picture = getOrderTypeAssetUri(context);
  const trouble = time.closed || (lacksDriver(context.orderType) ? noDrivers : '');
  const seconds = isPickup(context.orderType) || context.address ? statusOf(context).make_time : undefined;
  const wait = trouble || !seconds ? '' : ` - ${Math.trunc(seconds / 60)} mins`;
  return (
    <View style={look('container', styles.block)}>
      {picture ? <Picture uri={picture} style={look('image', styles.picture)} /> : null}
      <View style={look('text_container', styles.texts)}>
        {isExactlyTrue('checkout,show_order_time_widget') && <TimeLine {...shown} action="Change" />}
        <Caption>{orderTypeTitle(context.orderType)}</Caption>
        <View style={styles.place}>
          <Text numberOfLines={1} style={look('location_text', styles.text)}>
            {placeText(context, { byNickname: true })}
          </Text>
          {wait ? <Text style={look('make_time_text', styles.wait)}>{wait}</Text> : null}
        </View>
        <TypeData {...shown} />
        {trouble ? (
          <View style={look('closed_container', styles.box)}>
            <Text style={look('closed_text', type.label)}>{trouble}</Text>
          </View>
        ) : null}
        <View style={styles.links}>
          <Action title="Change" label="Change order type" onPress={steps.changeOrderType} />
          {trouble === noDrivers && <Action title="Try again" onPress={steps.tryAgain} />}
        </View>
      </View>
    </View>
  );
}

/** When and where, in the classic layout. */
export function ClassicTop(shown: Shown) {
  const hasWidget = isExactlyTrue('checkout,show_order_type_time_widget');
  return (
    <>
      <ClassicTitle>Your order</ClassicTitle>
      {hasWidget && <TimeAndPlace {...shown} />}
      {hasWidget && <NoDrivers {...shown} />}
      <CateringAlert {...shown} />
      {!hasWidget && !shown.context.kiosk && <OrderTypeBlock {...shown} />}
    </>
  );
}

const box = { padding: space.medium, borderRadius: radius.medium, backgroundColor: colours.tint };

const styles = StyleSheet.create({
  title: { ...type.display, marginBottom: space.large },
  block: { flexDirection: 'row', gap: space.large },
  picture: { width: 64, height: 64, borderRadius: radius.round, backgroundColor: colours.tint },
  texts: { flex: 1 },
  time: { marginBottom: space.medium },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: space.medium },
  text: { ...type.strong, flexShrink: 1 },
  pill: {
    ...type.label,
    ...box,
    flexShrink: 1,
    paddingVertical: space.small,
    borderRadius: radius.large,
    overflow: 'hidden',
  },
  place: { flexDirection: 'row' },
  wait: { ...type.body, flexShrink: 0 },
  box: { ...box, marginVertical: space.tiny },
  links: { flexDirection: 'row', gap: space.wide, marginTop: space.small },
});
