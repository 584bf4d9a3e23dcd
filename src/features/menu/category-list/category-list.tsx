import type { FlashListRef } from '@shopify/flash-list';
import { useCallback, useEffect, useImperativeHandle, useLayoutEffect, useMemo, useRef } from 'react';
import { type Animated, Platform, RefreshControl, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { MenuRow } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { inKiosk } from '@/core/state/in-kiosk';
import { configured, isTruthy, themed, themeImage } from '@/core/theme';
import type { BlockActions } from '@/features/menu/category-block/block-actions';
import { ListType } from '@/features/menu/category-block/list-type';
import { ReorderFromMenu } from '@/features/orders/last-order/reorder-from-menu';
import { ListCell } from '@/ui/list-cell';
import { Picture } from '@/ui/picture';
import { memo } from '@/ui/redraw';
import { isNotchedPhone } from '@/ui/screen-edges';
import { selectTile, viewAll } from './block-taps';
import { FlyToCart, type FlyToCartHandle } from './fly-to-cart';
import { topOfRow, useKeptPlace } from './kept-place';
import { type ListRow, useListRows } from './list-rows';
import { useListStart } from './list-start';
import { followScroll, MovingList } from './moving-list';
import { ScrollFollower } from './scroll-follower';

export type CategoryListProps = {
  ref?: React.Ref<CategoryList>;
  /** The categories to show, in their order: narrowed to the site, the order type and the main category. */
  categories: MenuRow[];
  site: Site | undefined;
  /** Follows the list's offset; `headerMotion` moves the header by it. */
  scrollY: Animated.Value;
  /** Runs from 0 to 1 each time a quick-added product flies to the cart. */
  flight: Animated.Value;
  /** What lies over the list's top. */
  headerHeight: number;
  categoryHeaderHeight: number;
  loyaltyHeight: number;
  /** The carousel at the list's head, where promotions are shown; not drawn in kiosk mode. */
  promotions?: React.ReactNode;
  /** Called with the carousel's height whenever it changes; 0 without one. */
  onPromotionsHeight: (height: number) => void;
  /** The offset at which the list begins; what lies above is a scroll away. */
  start: number;
  /** An order's state lies over the list's foot. */
  hasActiveOrder: boolean;
  /** Pull to refresh; left out where it is switched off. */
  onRefresh?: () => void;
};

/** What the tabs do with the list. */
export type CategoryList = {
  /** Scrolls to a row of the list, the "Order Again" row included. */
  showCategory: (index: number) => void;
  /** Scrolls back to the head, after another main category was chosen. */
  showTop: () => void;
};

/** The menu tab: every category with its products, one below the other. */
export const CategoryList = memo(function CategoryList({
  ref,
  categories,
  site,
  scrollY,
  flight,
  headerHeight,
  categoryHeaderHeight,
  loyaltyHeight,
  promotions,
  onPromotionsHeight,
  start,
  hasActiveOrder,
  onRefresh,
}: CategoryListProps) {
  const isKiosk = useSelector(inKiosk);
  const { rows, starts } = useListRows(categories, site);
  const list = useRef<FlashListRef<ListRow>>(null);
  const flying = useRef<FlyToCartHandle>(null);
  const follower = useRef(new ScrollFollower()).current;
  const covered = headerHeight + categoryHeaderHeight + loyaltyHeight;

  // The last customer of a kiosk left the tabs elsewhere.
  useEffect(() => follower.hold(0), [follower]);

  useImperativeHandle(
    ref,
    () => ({
      showCategory(index) {
        follower.hold(index);
        const offset = configured('menu,product_list_scrollView_offset', covered);
        // The list adds what it is given to the row's place.
        void list.current?.scrollToIndex({ index: starts[index] ?? 0, animated: true, viewOffset: -offset });
      },
      showTop() {
        follower.hold(0);
        list.current?.scrollToOffset({ offset: start, animated: true });
      },
    }),
    [follower, covered, starts, start],
  );

  const { moveToStart, noteOffset } = useListStart(list, start);
  const notePlace = useKeptPlace(list, rows, covered, follower.release);
  const onScroll = useMemo(() => {
    const topOf = (category: number) => topOfRow(list.current, starts[category]);
    return followScroll(scrollY, (offset) => {
      noteOffset(offset);
      notePlace(offset);
      follower.onScroll(offset + covered, starts.length, topOf);
    });
  }, [follower, covered, starts, scrollY, noteOffset, notePlace]);

  const actions = useMemo<BlockActions>(
    () => ({
      selectTile,
      viewAll,
      showAnimation: (item, from) => flying.current?.showAnimation(item, from),
    }),
    [],
  );
  const renderCategoryItem = useCallback(
    ({ item }: { item: ListRow }) =>
      'block' in item ? <ListType row={item} actions={actions} /> : <ReorderFromMenu />,
    [actions],
  );

  return (
    <View
      style={[
        styles.screen,
        isKiosk && styles.aboveKioskBar,
        themed(Platform.OS === 'android' ? ['menu,container', 'menu,container_android'] : 'menu,container', noStyle),
      ]}
    >
      <MovingList
        ref={list as React.Ref<never>}
        data={rows}
        renderItem={renderCategoryItem}
        keyExtractor={keyOf}
        getItemType={kindOf}
        CellRendererComponent={ListCell}
        onLoad={moveToStart}
        onScroll={onScroll}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        maintainVisibleContentPosition={stayPut}
        contentContainerStyle={styles.content}
        refreshControl={
          onRefresh && (
            <RefreshControl
              refreshing={false}
              onRefresh={onRefresh}
              tintColor={configured('menu,refresh_icon_color', '#fff')}
              progressViewOffset={covered}
            />
          )
        }
        ListHeaderComponent={
          <ListHead top={headerHeight} bottom={covered - headerHeight} onPromotionsHeight={onPromotionsHeight}>
            {!isKiosk && promotions}
          </ListHead>
        }
        ListFooterComponent={
          <View style={themed(hasActiveOrder ? 'menu,footer_with_active_order' : 'menu,footer', styles.footer)} />
        }
      />
      {isTruthy('branding_images,menu') && (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          <Picture source={themeImage('menu_branding')} style={themed('menu,branding_image', noStyle)} />
        </View>
      )}
      <FlyToCart ref={flying} progress={flight} />
    </View>
  );
});

type ListHeadProps = {
  top: number;
  bottom: number;
  onPromotionsHeight: (height: number) => void;
  children: React.ReactNode;
};

/** Leaves room for the header and the tabs, with the promotions between them. */
function ListHead({ top, bottom, onPromotionsHeight, children }: ListHeadProps) {
  const room = useRef<View>(null);
  // Known before the first frame, or the tabs would lie over the promotions in it.
  useLayoutEffect(() => onPromotionsHeight(room.current?.getBoundingClientRect().height ?? 0), [onPromotionsHeight]);
  return (
    <View style={[{ paddingTop: top, paddingBottom: bottom }, themed('menu,promotions,container', noStyle)]}>
      <View ref={room} onLayout={({ nativeEvent }) => onPromotionsHeight(nativeEvent.layout.height)}>
        {children}
      </View>
    </View>
  );
}

const stayPut = { disabled: true };

const keyOf = ({ key }: ListRow) => key;

/** Rows of a kind, and of as many products, take each other's place while the list scrolls. */
const kindOf = (row: ListRow) =>
  'block' in row && 'tiles' in row.content ? `${row.content.kind}:${row.block.layout.columns}` : row.content.kind;

const noStyle = {};

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#f9f9f9' },
  aboveKioskBar: { marginBottom: 75 },
  content: { paddingBottom: isNotchedPhone ? 40 : 20 },
  footer: { height: 50 },
});
