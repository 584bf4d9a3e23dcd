import { Dimensions, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Id } from '@/core/model/id';
import { inKiosk } from '@/core/state/in-kiosk';
import { configured, isExactlyTrue, isNotFalse, isStyled, themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { untilThemeChanges } from '@/core/theme/remembered';
import { type Endings, forGroup, ifShown, withEndings } from '@/features/customise/theme-keys';
import { colours, radius, space, touchSize, type } from '@/ui/look';

export const tileTheme = 'product_modal,content,variations,items,item';

/** Tiles stand one under the other, share a row, or scroll sideways. */
export type TilePlace = 'list' | 'row' | 'strip';

type TileState = {
  /** The set's id, or the theme's name for variations. */
  groupId?: Id;
  place: TilePlace;
  checked: boolean;
  disabled: boolean;
  inStock: boolean;
  isFirst: boolean;
  isLast: boolean;
  isDealOption: boolean;
  /** The last of its row in a kiosk's grid. */
  endsRow: boolean;
};

const windowWidth = Dimensions.get('window').width;

export const columnCount = () => configured('product,modifier_column', 0) || 2;

/** The width of a column, where the brand ties it to the window: for all tiles, or with `_` and its id for a group. */
export function columnWidth(ending = ''): ViewStyle | false {
  const width = (windowWidth - configured(`product,modifier_offset${ending}`, 0)) / columnCount();
  return isExactlyTrue(`product,modifier_auto_width${ending}`) && { minWidth: width, maxWidth: width };
}

/** ($1.50), or as the brand has it: +$1.50. */
export function costText(cost: number, groupId: Id | undefined) {
  const keys = (key: string) => [key, ...forGroup([key], groupId)];
  const text = `${keys('product,modifier_plus_cost').some(isExactlyTrue) ? '+' : ''}${priceText(cost)}`;
  return keys('product,modifier_brackets_cost').every(isNotFalse) ? `(${text})` : text;
}

export const tileLook = untilThemeChanges((tile: TileState) => {
  const { groupId, inStock } = tile;
  const keys = (element: string, endings: Endings = [], ofGroup = endings) => [
    ...withEndings(`${tileTheme},${element}`, endings),
    ...forGroup(withEndings(`${tileTheme},${element}`, ofGroup), groupId),
  ];
  const selected = tile.checked && '_selected';
  const state: Endings = [selected, tile.disabled && '_disabled'];
  const deal = tile.isDealOption && '_deal_option';
  const position: Endings = [tile.isFirst && '_first_item', tile.isLast && '_last_item'];
  const inKioskGrid = inKiosk() && groupId !== 'variation_scrollable';
  const dimmed = !inStock && styles.dimmed;
  const overlay = 'product_modal,content,modifiers,items,item,quantity_count_container_edited';
  const chosen = [`${tileTheme},container_selected`, `${tileTheme},title_text_selected`];

  return {
    container: [
      styles.tile,
      themed<ViewStyle>(keys('container', [...state, ...position, deal]), styles[tile.place]),
      columnWidth(),
      groupId !== undefined && columnWidth(`_${groupId}`),
      // Room for a badge that the theme hangs below the tile.
      !inStock && isStyled('product,modifier_badge_text') && styles.soldOut,
      inKioskGrid && { marginRight: tile.endsRow ? 0 : 15 },
    ],
    pictureBox: ifShown([
      themed(
        [...keys('image_container', [deal], []), ...(selected ? [`${tileTheme},image_container${selected}`] : [])],
        styles.pictureBox,
      ),
      dimmed,
    ]),
    placeholder: ifShown([themed(keys('image_container'), styles.placeholder), dimmed]),
    picture: themed(keys('image'), styles.picture),
    waiting: themed<ViewStyle>([
      'menu,product,image,loader,container',
      ...(inStock ? [] : ['menu,product,image,container_out_of_stock']),
      'menu,product_list,product,image,loader,container',
    ]),
    spinner: themed<ViewStyle>(['menu,product,image,loader,icon', 'menu,product_list,product,image,loader,icon']),
    overlay: themed([overlay, ...forGroup([overlay], groupId)], styles.overlay),
    texts: themed(keys('text_container'), styles.texts),
    innerTexts: themed<ViewStyle>(keys('inner_text_container')),
    title: themed(keys('title_text', state), styles.title),
    description: ifShown(themed(keys('description_text', state), styles.detail)),
    secondDescription: ifShown(
      themed(keys('description_text', ['_alt', ...state, deal], ['_alt', ...state]), styles.hidden),
    ),
    cost: ifShown(themed(keys('cost_text', state), styles.detail)),
    secondCost: ifShown(themed(keys('cost_text', ['_alt', ...state]), styles.hidden)),
    choices: themed<ViewStyle>(`${tileTheme},option_container`),
    choice: themed(keys('option_text', state), styles.detail),
    badge: themed('product,modifier_badge_text', styles.badge),
    mark: [themed<ViewStyle>(keys('selected_icon_container')), !inStock && !tile.checked && styles.soldOutMark],
    markParts: {
      icon: themed<TextStyle>(keys('selected_icon')),
      picture: themed<object>(keys(tile.checked ? 'selected_icon_image' : 'unselected_icon_image')),
    },
    switchRow: themed(`${tileTheme},switch_container`, styles.switchRow),
    switchTexts: themed(`${tileTheme},switch_text_container`, styles.texts),
    /** Whether the theme's own style tells what is chosen. */
    tellsChosen: isStyled(...chosen, ...forGroup(chosen, groupId)),
  };
});

export type TileLook = ReturnType<typeof tileLook>;

const box = { width: 80, height: 80, borderRadius: radius.medium, overflow: 'hidden' } as const;
const card = { padding: space.medium, borderWidth: 1, borderColor: colours.line, borderRadius: radius.large };
const line = { flexDirection: 'row', alignItems: 'center', gap: space.medium, minHeight: touchSize } as const;

const styles = StyleSheet.create({
  tile: line,
  list: { width: '100%', flexShrink: 1, paddingVertical: space.small },
  row: { ...card, flexGrow: 1, flexBasis: 220, marginBottom: space.small },
  strip: { ...card, flexGrow: 1, width: 240 },
  soldOut: { marginBottom: 48 },
  dimmed: { opacity: 0.5 },
  pictureBox: box,
  placeholder: { ...box, backgroundColor: colours.tint },
  picture: { width: '100%', height: '100%' },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.shade,
  },
  texts: { flexGrow: 1, flexShrink: 1 },
  title: type.strong,
  detail: type.detail,
  hidden: { ...type.detail, display: 'none' },
  badge: { ...type.caption, marginTop: space.hair, color: colours.error, textTransform: 'uppercase' },
  soldOutMark: { opacity: 0.5, backgroundColor: 'transparent' },
  switchRow: { ...line, width: '100%', paddingVertical: space.small },
});
