import { useCallback, useState } from 'react';
import { Platform, View, type ViewStyle } from 'react-native';
import { shallowEqual } from 'react-redux';
import type { Dish, SetKind, ShownSet } from '@/core/customise/dish';
import { answersIn, chosenAs, countOf, isFull, isUnder, type Options } from '@/core/customise/options';
import { optionPrice, shareOf, type Terms } from '@/core/customise/price';
import type { CartModifierEntry } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import { isSoldOutAt, type OptionItem, type Variation } from '@/core/model/menu';
import type { Mode } from '@/features/customise/mode';
import { RadioButton, type RadioButtonProps } from '@/features/customise/option-tile/radio-button';
import { columnCount, columnWidth } from '@/features/customise/option-tile/tile-look';
import { IngredientSelector } from '@/features/customise/quantity-row/ingredient-selector';
import { CentredRow } from '@/features/order-setup/centred-row';
import { memo } from '@/ui/redraw';
import { Picks } from './picks';
import { sectionLook } from './section-look';
import { type Flag, SelectionText, SetHeader } from './set-header';
import { choiceText, needsHiddenSet, scrollsSideways, selectionText } from './shown-sets';

/** What a block tells its list. */
export type BlockListener = {
  tap: (set: ShownSet, item: OptionItem) => void;
  count: (set: ShownSet, item: OptionItem, by: 1 | -1) => void;
  remove: (pick: CartModifierEntry) => void;
  toggle: (set: ShownSet) => void;
  place: (set: ShownSet, view: View | null) => void;
};

type Props = {
  set: ShownSet;
  kind: SetKind;
  dish: Dish;
  variation: Variation | undefined;
  terms: Terms;
  mode: Mode;
  /** What was chosen in the set, and under its options. */
  entries: Options;
  /** What removed units earn, by option. */
  credits: Record<number, number>;
  /** So many of its options are drawn by now. */
  drawn: number;
  /** Its options have their size, and needn't be laid out while they are out of sight. */
  atRest: boolean;
  /** None where it can't be closed. */
  fold: 'open' | 'closed' | undefined;
  flag: Flag | undefined;
  listener: BlockListener;
};

// A browser would go through hundreds of tiles at every tap.
const inBrowser = Platform.OS === 'web';
const keepsSize = { containIntrinsicBlockSize: 'auto 0px' } as ViewStyle;
const skippedOutOfSight = { contentVisibility: 'auto' } as ViewStyle;

const isUnchanged = (
  { entries, credits, ...rest }: Props,
  { entries: newEntries, credits: newCredits, ...now }: Props,
) => shallowEqual(rest, now) && shallowEqual(entries, newEntries) && shallowEqual(credits, newCredits);

/** One set: its header and its options. A tap elsewhere doesn't draw it again. */
export const SetBlock = memo(function SetBlock(props: Props) {
  const { set, kind, mode, entries, fold, flag, listener } = props;
  const sideways = scrollsSideways(set);
  const ingredients = set.ingredient_list;
  const look = sectionLook({ kind, id: set.id, sideways, ingredients, fold: mode.dressesFolded ? fold : undefined });
  const title = plainText(set.name);
  const text = selectionText(set, answersIn(entries, set).length);
  const tellsInHeader = !fold || mode.dressesFolded;
  const tellsInBody = fold && (kind === 'quantity' || !tellsInHeader);
  const isOffering = fold !== 'closed' && !(kind === 'deal' && isFull(entries, set));

  return (
    <View ref={(view) => listener.place(set, view)} role="group" aria-label={title} style={look.block}>
      <SetHeader
        title={title}
        look={look}
        fold={fold && { isOpen: fold === 'open', branded: mode.dressesFolded, onPress: () => listener.toggle(set) }}
      >
        {tellsInHeader && <SelectionText text={text} flag={flag} style={look.subtitle} />}
      </SetHeader>
      {kind === 'deal' && (
        <Picks entries={entries} priceOf={(entry) => costOf(props, entry)} onRemove={listener.remove} />
      )}
      {isOffering && sideways && <Tiles {...props} strip={look.area} />}
      {isOffering && !sideways && (
        <View style={[look.area, inBrowser && keepsSize, inBrowser && props.atRest && skippedOutOfSight]}>
          {tellsInBody && <SelectionText text={text} flag={flag} style={look.subtitleInBody} />}
          {kind === 'quantity' ? <Rows {...props} /> : <Tiles {...props} />}
        </View>
      )}
    </View>
  );
}, isUnchanged);

const costOf = ({ dish, variation, terms }: Props, item: OptionItem) =>
  terms.optionsFree ? 0 : optionPrice(dish, variation, item) * shareOf(terms);

type TileProps = Omit<RadioButtonProps, 'choice' | 'onSelect'> & {
  item: OptionItem;
  onTap: (item: OptionItem) => void;
};

const Tile = memo(({ item, onTap, ...tile }: TileProps) => (
  <RadioButton {...tile} choice={item} onSelect={() => onTap(item)} />
));

const tileKinds = { single: 'radio', multiple: 'checkbox', quantity: 'checkbox', deal: 'deal' } as const;

/** In a list, or with the style of a `strip` side by side. */
function Tiles({ strip, ...props }: Props & { strip?: ViewStyle }) {
  const { set, kind, dish, entries, drawn, listener } = props;
  const [lastTapped, setLastTapped] = useState(-1);
  const onTap = useCallback(
    (item: OptionItem) => {
      setLastTapped(set.items.indexOf(item));
      listener.tap(set, item);
    },
    [listener, set],
  );

  const tiles = set.items.slice(0, drawn).map((item, position) => {
    const chosen = kind === 'deal' ? undefined : chosenAs(entries, set, item);
    const isOutOfReach = !chosen && needsHiddenSet(dish, set, item);
    const refusal = isOutOfReach ? 'Not Available' : undefined;
    return (
      <Tile
        key={item.id}
        item={item}
        kind={tileKinds[kind]}
        groupId={set.id}
        place={strip ? 'strip' : 'list'}
        position={position}
        of={set.items.length}
        cost={costOf(props, item)}
        checked={chosen !== undefined}
        disabled={isOutOfReach || (chosen !== undefined && kind === 'single')}
        refusal={isSoldOutAt(item, dish.siteId) ? 'Out of stock' : refusal}
        nestedOptions={chosen && entries.filter(isUnder(chosen)).map(choiceText).join('\n')}
        onTap={onTap}
      />
    );
  });
  if (strip) {
    return (
      <CentredRow chosen={lastTapped} contentContainerStyle={strip}>
        {tiles}
      </CentredRow>
    );
  }
  // Two tiles in the last row of three keep to their columns.
  const hasGap = columnCount() === 3 && set.items.length % 3 === 2;
  return (
    <>
      {tiles}
      {hasGap && <View style={columnWidth()} />}
    </>
  );
}

function Rows(props: Props) {
  const { set, terms, entries, credits, drawn, listener } = props;
  const onChange = useCallback((item: OptionItem, by: 1 | -1) => listener.count(set, item, by), [listener, set]);
  return set.items.slice(0, drawn).map((item, position) => {
    const { entries: _, ...context } = countOf(entries, set, item);
    return (
      <IngredientSelector
        key={item.id}
        {...context}
        item={item}
        ingredientList={set.ingredient_list === true}
        cost={costOf(props, item)}
        swapPrice={(credits[item.id] ?? 0) * shareOf(terms)}
        isFirst={position === 0}
        isLast={position === set.items.length - 1}
        onChange={onChange}
      />
    );
  });
}
