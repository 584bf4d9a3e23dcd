import { Animated, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { Site } from '@/core/model/site';
import type { AppState } from '@/core/state/app-state';
import ThemeMethods, { configured, themed, themeImage } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, radius, space, textSize, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { makeTimeText, type OrderStatus, twoLines } from './status-texts';

export type StatusHeaderProps = {
  site: Site | undefined;
  /** The server's clock as Unix seconds, once it is known. */
  serverTime: number | null;
  /** Moves the header with a pull of the list. */
  translateY: Animated.AnimatedInterpolation<number> | Animated.Value | 0;
  /** Opens the order setup. */
  onPress: () => void;
};

/** How and where the customer orders, and whether the site is open for it. */
export function StatusHeader({ site, serverTime, translateY, onPress }: StatusHeaderProps) {
  const orderType = useSelector((state: AppState) => state.customerOrderOptions.orderType);
  if (!site || !orderType) return null;
  const style = ThemeMethods.getConfig('order_type_toggle_style');
  const Form = style === 3 ? TwoLineForm : style === 2 ? BarForm : PillForm;
  const isFixed = configured<unknown>('menu,header,drag_down', false) !== false;
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[themed(`${toggle},outer_container`, styles.outer), !isFixed && { transform: [{ translateY }] }]}
    >
      <Form order={{ site, orderType, serverTime }} onPress={onPress} />
    </Animated.View>
  );
}

const toggle = 'menu,header,order_type_toggle';

type FormProps = { order: OrderStatus; onPress: () => void };

/** A pill in the middle: "Pickup from Newtown approx 15mins". */
function PillForm({ order, onPress }: FormProps) {
  const { orderType, site } = order;
  const { isOpen, minutes } = makeTimeText(order);
  return (
    <Touchable onPress={onPress} hitSlop={8} style={themed(`${toggle},container`, styles.pill)}>
      <Text numberOfLines={2} style={themed(`${toggle},text`, styles.pillText)}>
        {/* Each part is an element: a browser's translator replaces bare texts, and React fails when it changes them. */}
        <Text>{`${orderType.name ?? ''} from `}</Text>
        <Text style={styles.bold}>{site.name}</Text>
        {orderType.show_make_time && !isOpen && <Text> currently closed</Text>}
        {orderType.show_make_time && isOpen && minutes !== '' && (
          <>
            <Text>{' approx\u00a0'}</Text>
            <Text style={styles.bold}>{minutes}</Text>
          </>
        )}
      </Text>
      <Icon name="sort-up" weight="solid" style={themed(`${toggle},icon`, styles.pillIcon)} />
    </Touchable>
  );
}

/** A bar across the header, its two parts at the ends. */
function BarForm({ order, onPress }: FormProps) {
  const marker = themeImage('map_marker');
  const { orderType, site } = order;
  const { isOpen, minutes } = makeTimeText(order);
  return (
    <Touchable onPress={onPress} style={themed(`${toggle},container`, styles.bar)}>
      <View style={styles.place}>
        {marker && (
          <View style={themed(`${toggle},image,container`, styles.markerFrame)}>
            <Picture source={marker} contentFit="contain" style={themed(`${toggle},image,image`, styles.marker)} />
          </View>
        )}
        <Text numberOfLines={2} style={themed(`${toggle},text`, styles.barText)}>
          {`${orderType.name ?? ''} from ${site.name}`}
        </Text>
      </View>
      {orderType.show_make_time && (
        <Text style={themed(`${toggle},status_text`, styles.barStatus)}>{isOpen ? minutes : 'Closed'}</Text>
      )}
    </Touchable>
  );
}

/** The order type over the place, with the time that this cart takes. */
function TwoLineForm({ order, onPress }: FormProps) {
  const cart = useSelector((state: AppState) => state.orderItems);
  const address = useSelector((state: AppState) => state.customerOrderOptions.selectedDeliveryDetails);
  const { title, place, status } = twoLines(order, address, cart);
  const suffix = configured('order_type_toggle_text_suffix', '');
  return (
    <Touchable onPress={onPress} style={themed(`${toggle},container`, styles.lines)}>
      <Text style={themed(`${toggle},text`, styles.upperLine)}>{title}</Text>
      <View style={styles.lowerLine}>
        <Text numberOfLines={1} style={[themed(`${toggle},text_bold`, styles.lowerText), styles.shrinks]}>
          {place}
        </Text>
        {/* A browser drops the space before the dash from a text that is held to one line. */}
        {status !== '' && <Text style={[themed(`${toggle},text_bold`, styles.lowerText), styles.stays]}>{status}</Text>}
        {suffix !== '' && (
          <View
            style={themed(
              ['order_type_modal,order_types,item,container', 'menu,order_type_toggle_text_suffix,container'],
              styles.suffix,
            )}
          >
            <Text
              style={themed(
                ['order_type_modal,order_types,item,text', 'menu,order_type_toggle_text_suffix,text'],
                styles.suffixText,
              )}
            >
              {suffix}
            </Text>
          </View>
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  outer: { alignItems: 'center' },
  bold: { fontFamily: fonts.bold },
  shrinks: { flexShrink: 1 },
  stays: { flexShrink: 0 },

  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    // Clear of the round buttons.
    marginHorizontal: 68,
    minHeight: 36,
    paddingHorizontal: space.medium,
    paddingVertical: space.tiny,
    borderRadius: radius.large,
    backgroundColor: colours.tint,
  },
  pillText: { ...type.caption, flexShrink: 1, textAlign: 'center', color: colours.ink },
  pillIcon: { fontSize: 12, color: colours.ink },

  bar: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.medium,
    minHeight: 44,
    // The round buttons lie over its ends.
    paddingHorizontal: 72,
  },
  place: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: space.medium },
  markerFrame: {
    width: 28,
    height: 28,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.tint,
  },
  marker: { width: 16, height: 16 },
  barText: { flexShrink: 1, fontSize: textSize.detail, color: colours.ink },
  barStatus: { fontFamily: fonts.semiBold, fontSize: textSize.detail, color: colours.ink },

  lines: { alignSelf: 'stretch', minHeight: 44, justifyContent: 'center', paddingHorizontal: 80 },
  upperLine: type.caption,
  lowerLine: { flexDirection: 'row', alignItems: 'center' },
  lowerText: type.strong,
  suffix: {
    marginLeft: space.small,
    paddingHorizontal: space.small,
    paddingVertical: space.hair,
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  suffixText: { fontSize: textSize.caption, color: colours.ink },
});
