import { StyleSheet, View } from 'react-native';
import { isRestrictedByCateringLimit, lacksDriver } from '@/core/checkout/button-disabled';
import { configured, themed } from '@/core/theme';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Action } from './action';
import type { Shown } from './steps';

// Why the main button can't be pressed, where neither the order's time nor its place says so.

export const noDrivers = 'There are no drivers to fulfill this order. Please try again or change your order to Pickup';

export const NoDrivers = ({ context, steps }: Shown) =>
  lacksDriver(context.orderType) && (
    <View role="alert" style={themed('checkout,order_type,closed_container', styles.box)}>
      <Text style={themed('checkout,order_type,closed_text', type.label)}>{noDrivers}</Text>
      <Action title="Try again" onPress={steps.tryAgain} />
    </View>
  );

export const CateringAlert = ({ context, bill }: Shown) =>
  isRestrictedByCateringLimit(context, bill) && (
    <View role="alert" style={[styles.box, styles.catering]}>
      <Text style={type.strong}>{configured('catering,alert,title', 'This order needs more notice')}</Text>
      <Text style={type.detail}>
        {configured('catering,alert,body', 'Please choose a later time for an order of this size.')}
      </Text>
    </View>
  );

const styles = StyleSheet.create({
  box: {
    alignItems: 'flex-start',
    gap: space.tiny,
    marginVertical: space.medium,
    padding: space.medium,
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
  catering: { backgroundColor: 'rgba(216,60,49,0.12)' },
});
