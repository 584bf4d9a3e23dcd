import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { isPickup, type OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { takesOrdersNow } from '@/core/sites/open-now';
import { configured, themed, themeImage } from '@/core/theme';
import { CentredRow } from '@/features/order-setup/centred-row';
import { haptic } from '@/ui/haptic';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { useServerTime } from '@/ui/server-time';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';

type Props = {
  types: readonly OrderType[];
  chosen: OrderType;
  site: Site;
  onChoose: (type: OrderType) => void;
  /** Adds a last tile that leads to past orders. */
  onReorder?: () => void;
};

const item = 'order_type_modal,order_types,item';

function waitText(site: Site, orderType: OrderType, now: number) {
  const kind = isPickup(orderType) ? 'pickup' : 'delivery';
  if (!takesOrdersNow(site, kind, now)) return 'Closed';
  const seconds = site.status[kind].make_time;
  return seconds ? `${seconds / 60}min` : null;
}

export function OrderTypeTiles({ types, chosen, site, onChoose, onReorder }: Props) {
  const now = useServerTime() ?? Date.now() / 1000;
  const tiles = types.map((orderType, position) => {
    const isChosen = orderType.id === chosen.id;
    const picture = themeImage(`order_type_${isChosen ? 'selected_' : ''}${position}`);
    const wait = orderType.show_make_time && waitText(site, orderType, now);
    return (
      <Tile key={orderType.id} isChosen={isChosen} onPress={() => onChoose(orderType)}>
        {picture && (
          <Picture source={picture} fade={0} contentFit="contain" style={themed(`${item},image`, styles.picture)} />
        )}
        <Name isChosen={isChosen}>{orderType.name}</Name>
        {wait ? <Wait isChosen={isChosen} text={wait} /> : null}
      </Tile>
    );
  });
  if (onReorder) {
    const press = () => {
      haptic('impactLight');
      onReorder();
    };
    tiles.push(
      <Tile key="reorder" onPress={press}>
        <Name>Quick Reorder</Name>
      </Tile>,
    );
  }
  return (
    <CentredRow
      role="radiogroup"
      aria-label="Order type"
      chosen={types.findIndex(({ id }) => id === chosen.id)}
      contentContainerStyle={themed('order_type_modal,order_types,container', styles.row)}
    >
      {tiles}
    </CentredRow>
  );
}

type Part = { isChosen?: boolean; children: ReactNode };

function Tile({ isChosen = false, onPress, children }: Part & { onPress: () => void }) {
  const { width } = useWindowDimensions();
  const isHalfWide = configured('order_types,auto_width', null) !== null;
  return (
    <Touchable
      role="radio"
      state={{ checked: isChosen }}
      disabled={isChosen}
      onPress={onPress}
      style={[
        themed(`${item},container`, styles.tile),
        isChosen && themed(`${item},container_selected`, styles.chosen),
        isHalfWide && { width: (width - configured('order_types,width_offset', 0)) / 2 },
      ]}
    >
      {children}
    </Touchable>
  );
}

const Name = ({ isChosen, children }: Part) => (
  <Text style={[themed(`${item},text`, styles.name), isChosen && themed(`${item},text_selected`, styles.onDark)]}>
    {children}
  </Text>
);

function Wait({ isChosen, text }: { isChosen: boolean; text: string }) {
  const look = [
    themed(`${item},time,text`, styles.waitText),
    isChosen && themed(`${item},time,text_selected`, styles.onDark),
  ];
  return (
    <View
      style={[
        themed(`${item},time,container`, styles.wait),
        isChosen && themed(`${item},time,container_selected`, styles.waitOnDark),
      ]}
    >
      <Icon name="clock" style={look} />
      <Text style={look}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: space.small,
    paddingVertical: space.large,
    paddingHorizontal: space.wide,
  },
  tile: {
    flexGrow: 1,
    minWidth: 96,
    minHeight: 52,
    gap: space.tiny,
    padding: space.medium,
    borderRadius: radius.large,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.tint,
  },
  chosen: { backgroundColor: colours.ink },
  picture: { width: 40, height: 40 },
  name: { ...type.strong, textAlign: 'center' },
  onDark: { color: colours.paper },
  wait: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.tiny,
    paddingVertical: space.hair,
    paddingHorizontal: space.small,
    borderRadius: radius.round,
    backgroundColor: colours.paper,
  },
  waitOnDark: { backgroundColor: 'rgba(255,255,255,0.18)' },
  waitText: { ...type.caption, color: colours.ink },
});
