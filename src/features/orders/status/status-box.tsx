import { StyleSheet, View } from 'react-native';
import type { CompletionState, Step } from '@/core/following/progress';
import { renderETAText } from '@/core/following/ready-time';
import { type ActiveOrder, orderStatus } from '@/core/model/order';
import { isPickup } from '@/core/model/order-type';
import { configured, themed } from '@/core/theme';
import { colours, radius, space, textSize, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';

const look = <Style extends object>(parts: string[], own?: Style) =>
  themed(
    parts.map((part) => `order_status,status_info,${part}`),
    own,
  );

type Props = { order: ActiveOrder; progress: CompletionState; steps: Step[] };

/** When the order will be ready, and how far it has come. */
export function StatusBox({ order, progress: { state, text }, steps }: Props) {
  const { orderType, orderTimeType } = order;
  const isCollected = isPickup(orderType);
  const isWaitedFor = !(isCollected && orderStatus(order) === 'READY');
  const isAsap = orderTimeType === 'asap';
  const ready = isWaitedFor && (orderType.show_make_time || !isAsap) && renderETAText(order);
  const isCompact = orderType.show_make_time === false && isAsap;
  return (
    <View style={look(isCompact ? ['container', 'container_small'] : ['container'], styles.box)}>
      {ready && (
        <View>
          <Text style={look(['title_text'], styles.title)}>
            {isCollected ? 'Estimated Ready Time' : 'Estimated Arrival Time'}
          </Text>
          <Text style={look(['time_text'], styles.time)}>
            {/* An element too, or a page that the browser has translated would keep the old time. */}
            <Text>{ready.time}</Text>
            <Text style={look(['time_type_text'], styles.halfOfDay)}>{ready.type}</Text>
          </Text>
        </View>
      )}
      {isWaitedFor && (
        <Text style={look(['title_text_alt'], styles.forThemes)}>
          {isCollected ? 'Estimated ready time' : 'Estimated arrival'}
        </Text>
      )}
      <Text
        role="status"
        aria-live="polite"
        style={look(
          isCompact ? ['status_text', 'status_text_large'] : ['status_text'],
          ready ? styles.status : styles.large,
        )}
      >
        {text}
      </Text>
      <ProgressBar steps={steps} reached={steps.indexOf(state)} />
      <Text style={look(['status_text_alt'], styles.forThemes)}>{text}</Text>
    </View>
  );
}

const ProgressBar = ({ steps, reached }: { steps: Step[]; reached: number }) => (
  <View
    role="progressbar"
    aria-label="Order progress"
    aria-valuemin={0}
    aria-valuemax={steps.length}
    aria-valuenow={reached + 1}
    style={look(['progress,container'], styles.bar)}
  >
    {steps.map((step, position) => (
      <View key={step} style={styles.place}>
        {position < reached ? (
          <View style={look(['progress,segment', 'progress,segment_completed'], styles.filled)} />
        ) : (
          <View style={look(['progress,segment'], styles.empty)} />
        )}
        {position === reached && (
          <Motion
            movement="fill"
            duration={2000}
            curve="ease-in-out"
            loop
            style={look(['progress,segment', 'progress,segment_current'], styles.filling)}
          />
        )}
      </View>
    ))}
  </View>
);

function receiptText(order: ActiveOrder) {
  if (order.orderTimeType === 'asap') return configured('order_status,receipt_message', '');
  const ready = orderStatus(order) !== 'READY' && renderETAText(order);
  return ready ? `Your order will be ready at ${ready.time} ${ready.type}` : '';
}

/** In the place of the status, for an order that isn't followed. */
export function ReceiptBox({ order, thanks }: { order: ActiveOrder; thanks: string }) {
  const text = receiptText(order);
  return (
    <View style={look(['container', 'container_small'], styles.box)}>
      <Text style={look(['receipt_title_text'], styles.large)}>{thanks}</Text>
      {text ? <Text style={look(['receipt_body_text'], styles.text)}>{text}</Text> : null}
    </View>
  );
}

const centred = { textAlign: 'center' } as const;
const segment = { height: 6, borderRadius: radius.round, backgroundColor: '#000000' };

const styles = StyleSheet.create({
  box: { gap: space.medium, paddingVertical: space.medium },
  title: { ...type.detail, ...centred },
  time: { ...type.display, ...centred, fontSize: 40, lineHeight: 48 },
  halfOfDay: { fontSize: textSize.heading, textTransform: 'uppercase' },
  status: { ...type.strong, ...centred },
  large: { ...type.title, ...centred },
  text: { ...type.body, ...centred },
  forThemes: { ...type.body, ...centred, display: 'none' },
  bar: { flexDirection: 'row', gap: space.tiny },
  place: { flex: 1 },
  empty: { ...segment, backgroundColor: colours.paper },
  filled: segment,
  filling: { ...segment, position: 'absolute', left: 0, right: 0, transformOrigin: 'left' },
});
