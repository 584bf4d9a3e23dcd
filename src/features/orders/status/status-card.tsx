import { StyleSheet, View } from 'react-native';
import { type Driver, isOnMap } from '@/core/following/driver';
import { otherTryText } from '@/core/following/order-rows';
import { completionStates, progressOf, showsReceipt, showsStatus } from '@/core/following/progress';
import type { Company } from '@/core/model/company';
import { type ActiveOrder, orderStatus } from '@/core/model/order';
import { isDelivery, isPickup } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { showWayTo } from '@/core/sites/reach';
import { themed } from '@/core/theme';
import { Button } from '@/ui/button';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { Arrival, ReviewFooter, type ReviewFooterProps } from './ending';
import { LiveDriverMap, SiteMap } from './maps';
import { OrderItems } from './order-items';
import { ReceiptBox, StatusBox } from './status-box';

type Props = ReviewFooterProps & {
  order: ActiveOrder;
  site: Site;
  company: Company | null;
  /** Only where the order is tracked live. */
  driver?: Driver;
};

/** All that there is to say of an order in its present state. */
export function StatusCard({ order, site, company, driver, ...footer }: Props) {
  const { orderType } = order;
  const progress = progressOf(order, driver);
  const { state } = progress;
  const isReceipt = showsReceipt(order);
  const isDone = state === 'arrived' || state === 'completed';
  const isUnderWay = !isDone && state !== 'rejected';
  const live = isOnMap(order, driver) ? driver : undefined;
  const thanks = `Thanks for ordering from ${site.name}!`;
  return (
    <Motion
      movement="fadeIn"
      duration={500}
      style={[
        themed('order_status,content_container', styles.card),
        orderStatus(order) === 'COMPLETED' && themed('order_status,content_container_completed'),
      ]}
    >
      {showsStatus(order) && isUnderWay && (
        <StatusBox order={order} progress={progress} steps={completionStates(orderType, company)} />
      )}
      {isReceipt && <ReceiptBox order={order} thanks={thanks} />}
      {state === 'rejected' && <Rejection order={order} />}
      {/* First, so that the driver is in sight on a small phone too. */}
      {live && <LiveDriverMap {...live} />}
      {!isReceipt && isUnderWay && !live && <SiteMap site={site} />}
      {!isReceipt && isUnderWay && isPickup(orderType) && <PickupAddress name={orderType.name} site={site} />}
      {isUnderWay && !live && isDelivery(orderType) && <DeliveryAddress address={order.deliveryAddress} />}
      {live?.isMultiStop && (
        <Notice text="Your driver is making other deliveries to the local area. Rest assured, they will be at your location shortly." />
      )}
      {orderType.message && state !== 'rejected' && state !== 'completed' ? <Notice text={orderType.message} /> : null}
      {order.otherTry && isUnderWay && <Notice text={otherTryText(order.otherTry)} />}
      {!live && !isDone && <OrderItems order={order} company={company} />}
      {!live && !isDone && order.order_tracking_url ? (
        <Button title="Get Help" onPress={() => navigation.open('uberSupport', { uberID: order.uber_id })} />
      ) : null}
      {state === 'arrived' && <Arrival thanks={thanks} />}
      {(isReceipt || isDone) && <ReviewFooter {...footer} />}
    </Motion>
  );
}

const Rejection = ({ order }: { order: ActiveOrder }) => (
  <View role="alert" style={themed('order_status,rejection,container', styles.rejection)}>
    <Text style={themed('order_status,rejection,title_text', styles.rejectionTitle)}>{order.rejectedTitle}</Text>
    <Text style={themed('order_status,rejection,body_text', styles.rejectionText)}>{order.rejectedMessage}</Text>
  </View>
);

const PickupAddress = ({ name = 'Pickup', site }: { name?: string; site: Site }) => (
  <Touchable role="link" onPress={() => showWayTo(site)} style={styles.row}>
    <View style={styles.words}>
      <Text style={type.strong}>{`${name} from ${site.name}`}</Text>
      <Text style={type.detail}>{site.address}</Text>
    </View>
    <Icon name="angle-right" size={20} color={colours.inkSoft} />
  </Touchable>
);

const DeliveryAddress = ({ address = '' }: { address?: string }) => (
  <View style={styles.row}>
    <Text style={[styles.words, themed('order_status,delivery_address,text', type.strong)]}>
      {`Delivering to ${address.replace(', Australia', '')}`}
    </Text>
  </View>
);

const Notice = ({ text }: { text: string }) => (
  <View style={[styles.row, styles.notice]}>
    <Icon name="info-circle" size={20} color={colours.ink} />
    <Text style={styles.noticeText}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: { ...column, flexGrow: 1, gap: space.medium, paddingHorizontal: space.large },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    padding: space.large,
    borderRadius: radius.large,
    backgroundColor: colours.paper,
  },
  words: { flex: 1 },
  notice: { paddingVertical: space.medium, backgroundColor: colours.tint },
  noticeText: { ...type.detail, flex: 1, color: colours.ink },
  rejection: { gap: space.small, paddingVertical: space.medium },
  rejectionTitle: { ...type.title, textAlign: 'center', color: colours.error },
  rejectionText: { ...type.body, textAlign: 'center' },
});
