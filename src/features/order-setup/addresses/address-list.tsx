/*
 * Draws saved addresses as rows, followed by a row that leads to adding one. It keeps no state:
 * the host supplies the addresses, decides through `isChosen` whether rows are radio buttons or
 * lead on, and is told of each press. A message from `errorOf` takes the place of that row's
 * detail line.
 */
import { StyleSheet, View } from 'react-native';
import type { SavedAddress } from '@/core/model/address';
import { addressLines, deliveryDetailsOf } from '@/core/setup/addresses';
import { themed } from '@/core/theme';
import { ChoiceRow } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { Icon } from '@/ui/icon';
import { colours, column, space, type } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = {
  /**
   * Left out, it counts as an empty list, and only the row for a new address is drawn.
   */
  addresses?: readonly SavedAddress[];
  /** With it the rows are a choice; without, each leads on. */
  isChosen?: (address: SavedAddress) => boolean;
  /** Why an address can't be had. */
  errorOf?: (address: SavedAddress) => string | null;
  onPress: (address: SavedAddress) => void;
  onAdd: () => void;
};

/**
 * The start of the theme paths shared by the address rows and the "New address" row, so that a
 * theme styles them alike.
 */
const item = 'saved_addresses,address_item';

/** The customer's addresses, and the way to one more. */
export const AddressList = ({ addresses = [], isChosen, errorOf, onPress, onAdd }: Props) => (
  <View style={themed('saved_addresses,address_list,container', styles.list)}>
    {addresses.map((address) => {
      const { title, detail } = addressLines(deliveryDetailsOf(address));
      // Null, or no `errorOf` at all, leaves the ordinary detail and its colour in place.
      const error = errorOf?.(address);
      return (
        <ChoiceRow
          key={address.id}
          kind={isChosen ? 'radio' : 'chevron'}
          title={title}
          detail={error ?? detail}
          detailLines={2}
          chosen={isChosen?.(address)}
          divided
          onPress={() => {
            // Comes before the host's handler, so the press is felt whether or not the address is
            // then accepted.
            haptic('impactLight');
            onPress(address);
          }}
          style={themed(`${item},container`)}
          styles={{
            title: themed(`${item},text`, type.strong),
            detail: error && styles.error,
            chevron: themed(`${item},icon`),
          }}
        />
      );
    })}
    <Touchable onPress={onAdd} style={themed(`${item},container`, styles.add)}>
      <View style={themed(`${item},icon_container`)}>
        <Icon name="plus" size={20} color={colours.ink} style={themed(`${item},icon`)} />
      </View>
      <Text style={themed(`${item},text`, type.strong)}>New address</Text>
    </Touchable>
  </View>
);

/**
 * The list's bottom padding includes the home bar's height, which keeps the last row clear of it
 * when scrolled to the end.
 */
const styles = StyleSheet.create({
  list: {
    ...column,
    paddingTop: space.large,
    paddingHorizontal: space.wide,
    paddingBottom: space.wide + homeBarHeight,
  },
  error: { color: colours.error },
  add: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
