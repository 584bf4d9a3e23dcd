import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Animated, type FlatList, StyleSheet, View } from 'react-native';
import { type Site, streetAddress } from '@/core/model/site';
import { distanceText } from '@/core/sites/nearest';
import { configured, themed } from '@/core/theme';
import type { Position } from '@/platform/location/contract';
import { List } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, touchSize, type } from '@/ui/look';
import { travelTime } from '@/ui/motion/calm';
import { OutlineText } from '@/ui/outline-text';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { NoResults } from './search';

const inset = space.large;
const collapsedHeight = 160;
/** The collapsed card shows just one row. Rows of one height can be scrolled to before they were drawn. */
const rowHeight = collapsedHeight - touchSize;

export const coveredByCard = collapsedHeight + inset;

export type ListCardHandle = { showRow(position: number): void };

type Props = {
  ref: Ref<ListCardHandle>;
  sites: readonly Site[];
  reference: Position | null;
  searchText: string;
  isExpanded: boolean;
  onToggle: () => void;
  onChoose: (site: Site) => void;
};

const list = 'order_type_modal,site_list';

/** Lies over the map: one store at its foot, or all of them. */
export function ListCard({ ref, sites, reference, searchText, isExpanded, onToggle, onChoose }: Props) {
  const rows = useRef<FlatList<Site>>(null);
  const [room, setRoom] = useState(collapsedHeight);
  const [expansion] = useState(() => new Animated.Value(0));

  useImperativeHandle(ref, () => ({
    showRow: (position) => rows.current?.scrollToOffset({ offset: position * rowHeight, animated: false }),
  }));
  useEffect(() => {
    Animated.timing(expansion, {
      toValue: isExpanded ? 1 : 0,
      duration: travelTime(300),
      useNativeDriver: false,
    }).start();
    if (!isExpanded) rows.current?.scrollToOffset({ offset: 0 });
  }, [expansion, isExpanded]);

  const height = expansion.interpolate({ inputRange: [0, 1], outputRange: [collapsedHeight, room] });
  return (
    <View
      style={styles.layer}
      onLayout={({ nativeEvent }) => setRoom(Math.max(nativeEvent.layout.height - 2 * inset, collapsedHeight))}
    >
      <Animated.View style={[themed('content_modal,modal_background', styles.dim), { opacity: expansion }]} />
      <Animated.View style={[themed(`${list},scroll_container`, styles.card), { height }]}>
        <Touchable
          onPress={onToggle}
          state={{ expanded: isExpanded }}
          style={themed(`${list},more_locations,container`, styles.toggle)}
        >
          <Icon name={isExpanded ? 'chevron-down' : 'chevron-up'} style={themed(`${list},more_locations,icon`)} />
          <Text style={themed(`${list},more_locations,text`, type.label)}>
            {`${isExpanded ? 'less' : 'more'} locations`}
          </Text>
        </Touchable>
        <List
          ref={rows}
          items={sites}
          extraData={reference}
          scrollEnabled={isExpanded}
          keyExtractor={({ id }) => String(id)}
          getItemLayout={(_sites, index) => ({ index, length: rowHeight, offset: index * rowHeight })}
          renderItem={({ item }) => <Row site={item} distance={distanceText(reference, item)} onChoose={onChoose} />}
          empty={<NoResults searchText={searchText} />}
        />
      </Animated.View>
    </View>
  );
}

type RowProps = { site: Site; distance: string; onChoose: (site: Site) => void };

const Row = memo(({ site, distance, onChoose }: RowProps) => (
  <View style={styles.place}>
    <Touchable onPress={() => onChoose(site)} style={themed(`${list},item,container`, styles.row)}>
      <View style={styles.texts}>
        {configured<string>('order_type_modal,site_name_text_type', '') === 'text' ? (
          <Text numberOfLines={2} style={themed(`${list},item,title_text`, styles.name)}>
            {site.name}
          </Text>
        ) : (
          <OutlineText
            text={site.name}
            outlineColor="#000000"
            style={themed(`${list},item,title_text`, styles.outlinedName)}
          />
        )}
        <Text numberOfLines={1} style={themed(`${list},item,address_text`, type.detail)}>
          {streetAddress(site)}
        </Text>
        {distance ? <Text style={themed(`${list},item,distance_text`, type.detail)}>{distance}</Text> : null}
      </View>
      <Icon name="angle-right" size={20} color={colours.inkSoft} />
    </Touchable>
  </View>
));

const name = { ...type.title, fontSize: 22, lineHeight: 26 };

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', padding: inset, pointerEvents: 'box-none' },
  dim: { ...StyleSheet.absoluteFill, backgroundColor: colours.shade, pointerEvents: 'none' },
  card: {
    ...column,
    overflow: 'hidden',
    borderRadius: radius.sheet,
    backgroundColor: colours.paper,
    boxShadow: '0 2px 12px rgba(0,0,0,0.15)',
  },
  toggle: { height: touchSize, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.small },
  place: { height: rowHeight },
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.wide,
    borderTopWidth: 1,
    borderTopColor: colours.line,
  },
  texts: { flex: 1, gap: space.hair },
  name,
  outlinedName: { ...name, color: colours.paper },
});
