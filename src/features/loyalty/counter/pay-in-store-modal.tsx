/*
 * Runs a visit to the counter with the paying errand and shows the default card and any credit in
 * its sheet. CounterSheet does the checking in and the waiting, and calls back once when it is
 * gone. With an order in hand the scene then gives way to the confirmation. Card and credit are
 * read from the store's user, so a change there shows at once.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { paying } from '@/core/loyalty/counter-visit';
import { cardsOf, creditOf } from '@/core/model/customer';
import type { InStoreOrder } from '@/core/model/loyalty';
import { cardName, maskedNumber, type SavedCard } from '@/core/model/payment';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { priceText } from '@/core/theme/price-text';
import { PaymentMethodsModal } from '@/features/payments/cards/payment-methods-modal';
import { PaymentPicture } from '@/features/payments/payment-picture';
import { Icon } from '@/ui/icon';
import { colours } from '@/ui/look';
import { CounterSheet } from './counter-sheet';
import { PulseRings } from './pulse-rings';
import { Change, Row, Sign } from './rows';

/** The customer orders at the counter, and pays with their default card. */
export function PayInStoreModal({ close }: SceneProps<'payInStore'>) {
  // Undefined where no card is marked as default; the row then offers to add one.
  const card = useSelector(({ user }: AppState) => cardsOf(user).find((each) => each.default));
  const credit = useSelector(({ user }: AppState) => creditOf(user));
  // The payment methods open beside the counter sheet and not in its place, so the visit stays
  // mounted and goes on while the customer chooses.
  const [choosing, setChoosing] = useState(false);

  // Gets no order where the sheet was closed before the staff had served the customer; then the
  // scene only closes.
  const goOn = (order?: InStoreOrder) => {
    // Comes first, so that this scene has been told to close before the next one opens.
    close();
    if (order) navigation.open('payInStoreConfirmed', { order });
  };

  return (
    <>
      <CounterSheet
        errand={paying}
        title="Ready to pay"
        message={'Order at the counter and tell us\nyou’re paying with the App'}
        maxHeight={0.9}
        whileReady={<PulseRings />}
        lingers={1500}
        onGone={goOn}
      >
        <PaymentRow card={card} onPress={() => setChoosing(true)} />
        {credit > 0 && <CreditRow credit={credit} />}
      </CounterSheet>
      {choosing && <PaymentMethodsModal onClose={() => setChoosing(false)} />}
    </>
  );
}

function brandAsset({ brand }: SavedCard) {
  // Lower case makes the match independent of how the brand is written: 'Visa' gives visa_icon.
  // Other brands share the last name. Where the theme has no such picture, Sign falls back to the
  // PaymentPicture inside it.
  const name = String(brand).toLowerCase();
  return `${name === 'visa' || name === 'mastercard' ? name : 'amex'}_icon`;
}

/**
 * With or without a card the row leads to the same payment methods.
 */
const PaymentRow = ({ card, onPress }: { card?: SavedCard; onPress: () => void }) =>
  card ? (
    <Row
      sign={
        <Sign asset={brandAsset(card)}>
          <PaymentPicture of={card.brand} />
        </Sign>
      }
      title={cardName(card)}
      detail={maskedNumber(card)}
      after={<Change />}
      onPress={onPress}
    />
  ) : (
    <Row sign={<Icon name="plus" size={20} color={colours.ink} />} title="Add payment method" onPress={onPress} />
  );

/**
 * Has no onPress, so Row draws it as a plain view. It is mounted only for a credit above 0.
 */
const CreditRow = ({ credit }: { credit: number }) => (
  <Row
    sign={
      <Sign asset="credit_icon">
        <Icon name="badge-dollar" size={24} color={colours.ink} />
      </Sign>
    }
    title={`${priceText(credit)} credit available`}
  />
);
