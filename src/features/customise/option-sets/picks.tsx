import { StyleSheet, View } from 'react-native';
import { isNested } from '@/core/customise/dish';
import { isRemoval, isUnder, type Options } from '@/core/customise/options';
import type { CartModifierEntry } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import { priceText } from '@/core/theme/price-text';
import { haptic } from '@/ui/haptic';
import { Icon } from '@/ui/icon';
import { colours, space, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { choiceText } from './shown-sets';

type Props = {
  /** The picks, and the choices under them. */
  entries: Options;
  priceOf: (entry: CartModifierEntry) => number;
  onRemove: (pick: CartModifierEntry) => void;
};

/** What was picked in a deal's set so far. */
export function Picks({ entries, priceOf, onRemove }: Props) {
  const told = (entry: CartModifierEntry) =>
    !isRemoval(entry) && priceOf(entry) > 0 ? `${choiceText(entry)} (${priceText(priceOf(entry))})` : choiceText(entry);
  return entries
    .filter((entry) => !isNested(entry))
    .map((pick, position) => (
      <View key={pick.parent_index ?? position} style={[styles.row, position > 0 && styles.ruled]}>
        <View style={styles.texts}>
          <Text style={styles.name}>{plainText(pick.name)}</Text>
          {entries.some(isUnder(pick)) && (
            <Text style={styles.choices}>{entries.filter(isUnder(pick)).map(told).join('\n')}</Text>
          )}
        </View>
        <Touchable
          label={`Remove ${plainText(pick.name)}`}
          onPress={() => {
            haptic('impactLight');
            onRemove(pick);
          }}
          style={styles.bin}
        >
          <Icon name="trash-alt" size={20} color={colours.inkSoft} />
        </Touchable>
      </View>
    ));
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginHorizontal: space.wide, paddingVertical: space.small },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colours.line },
  texts: { flex: 1 },
  name: type.strong,
  choices: type.detail,
  bin: {
    width: touchSize,
    height: touchSize,
    marginRight: -space.small,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
