import { StyleSheet, View } from 'react-native';
import { cardName, maskedNumber, type SavedCard } from '@/core/model/payment';
import { navigation } from '@/core/navigation';
import { themed } from '@/core/theme';
import { PaymentPicture } from '@/features/payments/payment-picture';
import { ChoiceRow, type ChoiceRowProps } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { space, type } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

export const withDefault = (title: string, card: SavedCard) => (card.default ? `${title} (Default)` : title);

export const CardRow = ({
  card,
  ...row
}: { card: SavedCard } & Pick<ChoiceRowProps, 'kind' | 'chosen' | 'onPress'>) => (
  <ChoiceRow
    {...row}
    divided
    before={<PaymentPicture of={card.brand} />}
    title={withDefault(cardName(card), card)}
    detail={maskedNumber(card)}
  />
);

type AddRowProps = {
  title: string;
  onPress: () => void;
  /** Its name in the theme. */
  look?: string;
};

export function AddRow({ title, onPress, look }: AddRowProps) {
  const style = <Style extends object>(layer: string, own: Style) => (look ? themed(`${look},${layer}`, own) : own);
  return (
    <Touchable onPress={onPress} style={style('container', rowStyles.row)}>
      <View style={rowStyles.sign}>
        <Icon name="plus" style={style('icon', rowStyles.plus)} />
      </View>
      <Text style={style('text', type.strong)}>{title}</Text>
    </Touchable>
  );
}

export const AddCardRow = ({ look }: Pick<AddRowProps, 'look'>) => (
  <AddRow title="Add payment method" look={look} onPress={() => navigation.open('addCard')} />
);

type RemoveLinkProps = { title: string; color: string; busy: boolean; onPress: () => void };

export const RemoveLink = ({ title, color, busy, onPress }: RemoveLinkProps) => (
  <Touchable label={title} state={{ busy }} disabled={busy} onPress={onPress} style={rowStyles.link}>
    {busy ? <Spinner size={22} color={color} /> : <Text style={[type.label, { color }]}>{title}</Text>}
  </Touchable>
);

export const rowStyles = StyleSheet.create({
  row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: space.medium },
  sign: { width: 44, alignItems: 'center' },
  plus: { fontSize: 20 },
  link: { minHeight: 44, alignSelf: 'center', justifyContent: 'center', paddingHorizontal: space.wide },
});
