import { StyleSheet } from 'react-native';
import type { OrderType } from '@/core/model/order-type';
import { themed } from '@/core/theme';
import { CentredRow } from '@/features/order-setup/centred-row';
import { haptic } from '@/ui/haptic';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = { types: readonly OrderType[]; chosen: OrderType | null; onChoose: (type: OrderType | null) => void };

const filters = 'order_type_modal,site_list,filters';

/** Narrows the stores to those that offer an order type. */
export function Filters({ types, chosen, onChoose }: Props) {
  if (types.length < 2) return null;
  const entries = [null, ...types];
  const position = entries.findIndex((entry) => entry?.id === chosen?.id);
  return (
    <CentredRow
      role="radiogroup"
      aria-label="Stores to show"
      chosen={position}
      contentContainerStyle={themed(`${filters},container`, styles.row)}
    >
      {entries.map((entry, at) => (
        <Touchable
          key={entry?.id ?? 'all_stores'}
          role="radio"
          state={{ checked: at === position }}
          disabled={at === position}
          onPress={() => {
            haptic('impactLight');
            onChoose(entry);
          }}
          style={[
            themed(`${filters},item,container`, styles.filter),
            at === position && themed(`${filters},item,container_selected`, styles.chosen),
          ]}
        >
          <Text
            style={[
              themed(`${filters},item,text`, styles.text),
              at === position && themed(`${filters},item,text_selected`, styles.chosenText),
            ]}
          >
            {entry ? `Offers ${entry.name}` : 'All Stores'}
          </Text>
        </Touchable>
      ))}
    </CentredRow>
  );
}

const styles = StyleSheet.create({
  row: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: space.small,
    paddingVertical: space.medium,
    paddingHorizontal: space.wide,
  },
  filter: {
    minHeight: touchSize,
    justifyContent: 'center',
    paddingHorizontal: space.large,
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  chosen: { backgroundColor: colours.ink },
  text: { ...type.label, color: colours.inkSoft },
  chosenText: { color: colours.paper },
});
