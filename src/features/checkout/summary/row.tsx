import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Platform, StyleSheet, View } from 'react-native';
import { configured, isExactlyTrue, isNotFalse, isTruthy, themed, themeImage } from '@/core/theme';
import { Button } from '@/ui/button';
import { CoinIcon } from '@/ui/coin';
import { Busy } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { loadedLater } from '@/ui/loaded-later';
import { colours, radius, rowTexts, space, type, wrappingRow } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Picture } from '@/ui/picture';
import { memo } from '@/ui/redraw';
import type { SwipeAwayProps } from '@/ui/swipe-away';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import type { Detail, RowText } from './row-text';

export type Row = RowText & {
  /** Among all rows of the cart, shown or not. */
  position: number;
  image: string | null | undefined;
  isDeal: boolean;
  canModify: boolean;
  /** When its category is sold. */
  hours: string | undefined;
};

export type RowSteps = {
  open(position: number): void;
  remove(position: number): void;
  /** Removes it without any sign. */
  discard(position: number): void;
};

/** The row itself doesn't wait for its swipe: it would push the page down. */
const SwipeAway = loadedLater<SwipeAwayProps>(
  async () => (await import('@/ui/dragged')).SwipeAway,
  ({ children }) => children,
);
export const loadSwipe = SwipeAway.load;

const look = <Style extends object>(block: string, own?: Style) => themed(`checkout,order_item,${block}`, own);

const Price = ({ text, points, free, struck }: Row['price']) => (
  <View style={styles.price}>
    {struck && <Text style={[look('product_amount', styles.amount), styles.struck]}>{struck}</Text>}
    {text && <Text style={look('product_amount', styles.amount)}>{text}</Text>}
    {points !== undefined && (
      <View aria-label={`${points} points`} style={look('free_label,container', styles.points)}>
        <CoinIcon size={18} />
        <Text style={look('free_label,text', type.label)}>{points}</Text>
      </View>
    )}
    {free && (
      <View style={look('free_label,container', styles.free)}>
        <Text style={look('free_label,text', styles.freeText)}>Free</Text>
      </View>
    )}
  </View>
);

const detailLook = ({ kind }: Detail) =>
  kind === 'half'
    ? look('half_half_title', styles.half)
    : [look('modifier_title', type.detail), kind === 'nested' && look('modifier_title_nested', styles.nested)];

const Thumbnail = ({ image, isDeal }: Row) =>
  (typeof image === 'string' || isDeal) && (
    <View style={look('image,container', styles.thumbnail)}>
      {image ? <Photo uri={image} icon="utensils" style={look('image,image', styles.image)} /> : null}
      {image === '' && !isDeal && <Icon name="utensils" size={22} color={colours.inkFaint} />}
      {isDeal && <Icon name="badge-dollar" size={22} color={colours.ink} style={Boolean(image) && styles.dealSign} />}
    </View>
  );

const Content = ({ row }: { row: Row }) => (
  <>
    <Thumbnail {...row} />
    <View style={styles.texts}>
      <View style={styles.titleLine}>
        <Text numberOfLines={2} style={look('product_title', styles.title)}>
          {row.title}
        </Text>
        <Price {...row.price} />
      </View>
      {row.details.map((detail, place) => (
        <Text key={place} numberOfLines={2} style={detailLook(detail)}>
          {detail.text}
        </Text>
      ))}
      {row.hours ? (
        <View style={look('restriction,container', styles.hours)}>
          <Icon name="clock" style={look('restriction,icon', styles.clock)} />
          <Text numberOfLines={2} style={look('restriction,text', styles.hoursText)}>
            {row.hours}
          </Text>
        </View>
      ) : null}
    </View>
  </>
);

function EditSign() {
  const source = themeImage('edit-icon');
  return source ? <Picture source={source} contentFit="contain" style={styles.sign} /> : <Icon name="edit" size={14} />;
}

type ActionsProps = { row: Row; isLeaving: boolean; onModify: () => void; onRemove: () => void };

const Actions = ({ row, isLeaving, onModify, onRemove }: ActionsProps) => (
  <View style={[styles.actions, (typeof row.image === 'string' || row.isDeal) && styles.besideThumbnail]}>
    {row.canModify && (
      <View style={styles.action}>
        <Button
          type="link"
          parent="checkout_action_button"
          title="Modify"
          label={`Modify ${row.title}`}
          onPress={onModify}
        />
        {isTruthy('checkout,show_edit_icon') && <EditSign />}
      </View>
    )}
    <View style={styles.action}>
      <Button
        type="link"
        parent="checkout_action_button"
        title="Remove"
        label={`Remove ${row.title}`}
        textStyle={look('remove,text')}
        onPress={onRemove}
      />
      {isTruthy('checkout,show_delete_icon') && (
        <Icon name="trash-alt" size={14} style={look('trash_icon', styles.hidden)} />
      )}
      {isLeaving && <ActivityIndicator size="small" color={configured('product,loader_color', '#777777')} />}
    </View>
  </View>
);

function OrderSummaryItem({ row, steps }: { row: Row; steps: RowSteps }) {
  const { position } = row;
  const [isLeaving, setLeaving] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const open = () => steps.open(position);
  // The sign of waiting is drawn before the order is worked out anew.
  const remove = () => {
    setLeaving(true);
    timer.current = setTimeout(() => {
      steps.remove(position);
      setLeaving(false);
    });
  };
  const hasActions = isExactlyTrue('checkout,use_alt_actions');
  const isFirst = position === 0;

  const drawing = (
    <View style={[look('outer_container', styles.outer), isFirst && look('outer_container_first_item', styles.first)]}>
      <View style={look('quantity,container', styles.count)}>
        <Text style={look('quantity,text', styles.amount)}>{row.count}</Text>
      </View>
      <View style={styles.texts}>
        <Touchable
          disabled={hasActions && !isNotFalse('checkout,order_item_content_tappable')}
          onPress={open}
          style={[look('container', styles.content), isFirst && look('container_first_item')]}
        >
          <Content row={row} />
        </Touchable>
        {hasActions && <Actions row={row} isLeaving={isLeaving} onModify={open} onRemove={remove} />}
      </View>
      <Touchable
        label={`Delete ${row.title}`}
        hitSlop={10}
        onPress={() => steps.discard(position)}
        style={look('trash,container', styles.trash)}
      >
        <Icon name="trash-alt" size={18} color={colours.inkSoft} style={look('trash,icon')} />
      </Touchable>
      {isLeaving && <Busy />}
    </View>
  );
  return (
    <View role="listitem" style={styles.row}>
      {isTruthy('checkout,enable_swipe_to_delete') ? (
        <SwipeAway action="Remove" onSwiped={remove}>
          {drawing}
        </SwipeAway>
      ) : (
        drawing
      )}
    </View>
  );
}

/** It is drawn again only when it has something else to say. */
export const SummaryRow = memo(
  OrderSummaryItem,
  (before, now) => JSON.stringify(before.row) === JSON.stringify(now.row),
);

const thumbnail = 48;

const styles = StyleSheet.create({
  // A browser skips the rows that are far out of sight. Else it goes through them all for each key that is typed.
  row: Platform.select<object>({
    web: { contentVisibility: 'auto', containIntrinsicHeight: 'auto 100px', overflowClipMargin: `${space.large}px` },
    default: {},
  }),
  outer: { flexDirection: 'row', paddingVertical: space.medium, borderTopWidth: 1, borderTopColor: colours.line },
  first: { borderTopWidth: 0 },
  count: { minWidth: space.wide, paddingRight: space.tiny },
  content: { ...wrappingRow, alignItems: 'flex-start', gap: space.medium },
  thumbnail: {
    width: thumbnail,
    height: thumbnail,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.small,
    backgroundColor: colours.tint,
  },
  image: { width: '100%', height: '100%', borderRadius: radius.small },
  dealSign: {
    position: 'absolute',
    right: -space.tiny,
    bottom: -space.tiny,
    borderRadius: radius.round,
    backgroundColor: colours.paper,
  },
  texts: rowTexts,
  titleLine: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  title: { ...type.strong, flex: 1 },
  price: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  amount: { ...type.strong, fontVariant: ['tabular-nums'] },
  struck: { ...type.detail, textDecorationLine: 'line-through' },
  points: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
  free: { paddingHorizontal: space.small, borderRadius: radius.round, backgroundColor: colours.success },
  freeText: { ...type.label, color: colours.paper, textTransform: 'uppercase' },
  sign: { width: 18, height: 18 },
  half: { ...type.label, marginTop: space.hair },
  nested: { marginLeft: space.medium },
  hours: { flexDirection: 'row', alignItems: 'center', gap: space.tiny, marginTop: space.hair },
  clock: { fontSize: 12, color: colours.inkSoft },
  hoursText: { ...type.caption, flex: 1 },
  actions: { ...wrappingRow, gap: space.wide, marginTop: space.tiny },
  besideThumbnail: { marginLeft: thumbnail + space.medium },
  action: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
  trash: { display: 'none', alignSelf: 'flex-start', marginLeft: space.medium, marginTop: space.hair },
  hidden: { display: 'none' },
});
