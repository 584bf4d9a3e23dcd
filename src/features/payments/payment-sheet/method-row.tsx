import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { cardName, maskedNumber, type SavedCard } from '@/core/model/payment';
import { themed } from '@/core/theme';
import { PaymentPicture } from '@/features/payments/payment-picture';
import { Mark } from '@/ui/form';
import { colours, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type RowProps = { chosen: boolean; onPress: () => void; after?: ReactNode };

type Props = RowProps & {
  title: string;
  picture?: string;
  /** Its name in the theme. */
  look?: 'payment_method' | 'saved_card';
  /** It stays at full strength while it isn't chosen. */
  steady?: boolean;
};

export const MethodRow = ({ title, picture, chosen, steady, look = 'payment_method', after, onPress }: Props) => (
  <Touchable
    role="radio"
    label={title}
    state={{ checked: chosen }}
    onPress={onPress}
    style={[themed(`payment_modal,${look},container`, styles.row), !chosen && !steady && styles.dimmed]}
  >
    <PaymentPicture of={picture} style={themed(`payment_modal,${look},image`)} />
    <Text style={themed(`payment_modal,${look},text`, styles.title)}>{title}</Text>
    {after}
    {chosen ? (
      <Motion movement="zoomIn" duration={200}>
        <Mark branded kind="radio" chosen />
      </Motion>
    ) : (
      <Mark branded kind="radio" chosen={false} />
    )}
  </Touchable>
);

/** A theme may show the card's name in place of its last digits alone. */
export function SavedCardRow({ card, ...row }: RowProps & { card: SavedCard }) {
  const brand = ['visa', 'mastercard'].includes(card.brand.toLowerCase()) ? card.brand : 'Card';
  const details = (
    <View style={themed('payment_modal,saved_card,details_container', styles.details)}>
      <Text style={themed('payment_modal,saved_card,name_text', type.body)}>{cardName(card)}</Text>
      <Text style={themed('payment_modal,saved_card,details_text', type.detail)}>
        {maskedNumber({ ...card, brand })}
      </Text>
    </View>
  );
  return (
    <MethodRow {...row} look="saved_card" picture={card.brand} title={`Ending in ${card.last4}`} after={details} />
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: space.medium },
  // Enough to be read.
  dimmed: { opacity: 0.7 },
  title: { ...type.strong, flex: 1, color: colours.ink },
  details: { display: 'none', flex: 1 },
});
