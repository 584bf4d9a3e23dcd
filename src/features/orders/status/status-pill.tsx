import { StyleSheet, View } from 'react-native';
import { progressOf, showsReceipt } from '@/core/following/progress';
import type { ActiveOrder } from '@/core/model/order';
import { isDelivery, isPickup } from '@/core/model/order-type';
import { themed } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';

const tones = {
  done: { pill: '#00cba3', circle: '#00a282', icon: 'check' },
  rejected: { pill: '#cc3300', circle: '#a32f09', icon: 'times' },
  underWay: { pill: '#ff9966', circle: '#f48046', icon: 'clock' },
};

/** An order's number and state in a few words. */
export function StatusPill({ order }: { order: ActiveOrder }) {
  const { state, bannerText } = progressOf(order);
  const isDone = showsReceipt(order) || state === 'completed' || state === 'ready';
  const isRejected = state === 'rejected';
  const tone = tones[isDone ? 'done' : isRejected ? 'rejected' : 'underWay'];
  const variants = ['', ...(isDone ? ['_completed'] : []), ...(isRejected ? ['_rejected'] : [])];
  const theme = (part: string) => themed(variants.map((variant) => `order_status,banner,${part}${variant}`));
  const followed = isDelivery(order.orderType) ? 'Track delivery' : isPickup(order.orderType) && bannerText;
  // A refusal is told in words, whatever was ordered.
  const status = isRejected ? bannerText : followed;
  const ink = tone === tones.rejected && styles.onDark;
  return (
    <Motion movement="fadeIn" duration={500} style={[styles.pill, { backgroundColor: tone.pill }, theme('container')]}>
      <View style={[styles.circle, { backgroundColor: tone.circle }, theme('icon,container')]}>
        <Icon
          name={state === 'tracking' || state === 'delivering' ? 'truck' : tone.icon}
          size={18}
          color={colours.paper}
          style={theme('icon,icon')}
        />
      </View>
      <View>
        <Text style={[styles.id, ink, theme('id_text')]}>{`Order ${order.pos_id || ''}`}</Text>
        {status && !showsReceipt(order) ? <Text style={[type.label, ink, theme('status_text')]}>{status}</Text> : null}
      </View>
    </Motion>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    padding: space.small,
    paddingRight: space.large,
    borderTopLeftRadius: radius.round,
    borderBottomLeftRadius: radius.round,
    boxShadow: '0 2px 10px rgba(0,0,0,0.15)',
  },
  circle: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  id: { ...type.caption, color: colours.ink },
  onDark: { color: colours.paper },
});
