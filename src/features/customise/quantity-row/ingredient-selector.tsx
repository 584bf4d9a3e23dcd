import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { OptionItem } from '@/core/model/menu';
import { isExactlyTrue, isTruthy } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { Stepper } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { Icon } from '@/ui/icon';
import { colours, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Picture } from '@/ui/picture';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { type RowLook, rowLook } from './row-look';

type Props = {
  item: OptionItem;
  /** The dish comes with it, so that none of it is worth saying. */
  ingredientList: boolean;
  count: number;
  /** Against what the dish comes with. */
  change: number;
  /** Of one unit. */
  cost: number;
  /** What its removed units earn: 0 or less. */
  swapPrice: number;
  itemLimitReached: boolean;
  totalLimitReached: boolean;
  isFirst: boolean;
  isLast: boolean;
  onChange: (item: OptionItem, by: 1 | -1) => void;
};

type LayoutProps = Props & { look: RowLook; name: string; isAtLimit: boolean; covered: boolean };

/** The row of an option that is counted, or of an ingredient. */
export const IngredientSelector = memo(function IngredientSelector(props: Props) {
  const { item, change, itemLimitReached, totalLimitReached, isFirst, isLast } = props;
  const compact = isExactlyTrue('product,use_alt_ingredient_selector');
  const edited = change !== 0;
  const covered = totalLimitReached && !edited;
  const look = rowLook({ compact, edited, covered, isFirst, isLast });
  const Layout = compact ? WithButtons : PressedAsWhole;
  return (
    <View style={look.row}>
      <Layout
        {...props}
        look={look}
        name={plainText(item.name)}
        isAtLimit={itemLimitReached || totalLimitReached}
        covered={covered}
      />
      {look.separator && <View style={look.separator} />}
      {look.editedMark && <Motion movement="zoomIn" style={look.editedMark} />}
      {look.cover && <View style={look.cover} />}
    </View>
  );
});

/** A press anywhere adds one; a bin takes one away. */
function PressedAsWhole({ item, name, count, cost, ingredientList, isAtLimit, covered, look, onChange }: LayoutProps) {
  const [additions, setAdditions] = useState(0);
  const press = (by: 1 | -1) => () => {
    haptic('impactLight');
    if (by > 0) setAdditions(additions + 1);
    onChange(item, by);
  };
  return (
    <>
      <Touchable
        label={`Increase ${name}`}
        disabled={isAtLimit}
        onPress={press(1)}
        style={StyleSheet.absoluteFill}
        pressedStyle={styles.pressed}
      />
      <View style={item.image ? look.pictureBox : look.placeholder}>
        {item.image ? (
          <Picture uri={item.image} contentFit="contain" style={look.picture} />
        ) : (
          <View style={look.noPicture} />
        )}
        <View aria-hidden style={look.countBox}>
          <Motion key={additions} movement="pulse" duration={200} playing={additions > 0}>
            <Text style={look.count}>{count}</Text>
          </Motion>
        </View>
      </View>
      <View style={look.texts}>
        {(count !== 0 || ingredientList) && <Text style={look.countLabel}>{count === 0 ? 'No' : `${count}  x`}</Text>}
        <View style={look.titleBlock}>
          <Text numberOfLines={2} style={look.title}>
            {name}
          </Text>
          {item.description ? (
            <Text numberOfLines={10} style={look.description}>
              {plainText(item.description)}
            </Text>
          ) : null}
        </View>
        <View style={look.info}>
          <Text aria-hidden={cost === 0} style={[look.cost, cost === 0 && styles.unseen]}>
            {priceText(cost)}
          </Text>
          <View style={styles.signs}>
            {count !== 0 && (
              <Touchable
                label={`Decrease ${name}`}
                disabled={covered}
                hitSlop={binReach}
                onPress={press(-1)}
                style={look.button}
              >
                <Icon name="trash-alt" weight="light" style={look.buttonIcon} />
              </Touchable>
            )}
            {/* Only a sign: it shows that a press on the row adds one, and keeps its place at the limit. */}
            <View aria-hidden style={[look.button, styles.sign, isAtLimit && styles.unseen]}>
              <Icon name="plus" weight="light" style={look.buttonIcon} />
            </View>
          </View>
        </View>
      </View>
    </>
  );
}

/** A minus and a plus, and what the change costs or earns. */
function WithButtons({ item, name, count, change, cost, swapPrice, isAtLimit, covered, look, onChange }: LayoutProps) {
  const extra = cost * change;
  return (
    <View style={look.texts}>
      <Text numberOfLines={4} style={[look.title, count === 0 && change !== 0 && styles.takenAway]}>
        {name}
      </Text>
      <View style={look.info}>
        <Stepper
          small
          label={name}
          value={count}
          digits={isTruthy('product,add_suffix_to_modifier_quantity') ? 2 : 1}
          max={isAtLimit ? count : undefined}
          disabled={covered}
          onChange={(next) => onChange(item, next > count ? 1 : -1)}
          styles={{ button: look.button, icon: look.buttonIcon, count: look.count }}
        />
        <Text numberOfLines={2} style={look.cost}>
          {swapPrice === 0 && extra > 0 ? `+${priceText(extra)}` : priceText(swapPrice)}
        </Text>
      </View>
    </View>
  );
}

/** Not as far as the plus beside it. */
const binReach = { top: 20, bottom: 20, left: 20, right: space.tiny };

const styles = StyleSheet.create({
  signs: { flexDirection: 'row', gap: space.medium, pointerEvents: 'box-none' },
  sign: { pointerEvents: 'none' },
  pressed: { backgroundColor: colours.tint },
  unseen: { opacity: 0 },
  takenAway: { opacity: 0.3 },
});
