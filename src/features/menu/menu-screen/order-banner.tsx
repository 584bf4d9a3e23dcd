import { StyleSheet, type ViewStyle } from 'react-native';
import type { ActiveOrder } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import { themed } from '@/core/theme';
import { StatusPill } from '@/features/orders/status/status-pill';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Touchable } from '@/ui/touchable';

type OrderBannerProps = {
  order: ActiveOrder;
  /** Its own look, beneath the theme's. */
  style?: ViewStyle;
};

/** How far the customer's order has come; a press opens its page. */
export function OrderBanner({ order, style = styles.banner }: OrderBannerProps) {
  return (
    <Touchable
      onPress={() => navigation.open('orderStatusModal', { modalMode: false, order })}
      style={themed(isNotchedPhone ? 'order_status,tab,container_iphonex' : 'order_status,tab,container', style)}
    >
      <StatusPill order={order} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    right: 0,
    bottom: isNotchedPhone ? 110 : 90,
  },
});
