/*
 * Supplies the titles and bodies shown to the customer when checkout or card handling fails or
 * needs a decision. Payment code returns constants such as `providerFailed` as the `failed` side
 * of a `PaymentResult`, while texts that name a sum are functions that format it with `priceText`.
 * Several texts state whether money was taken, so the caller has to choose by what it knows of the
 * charge: certain, possible or none.
 */
import type { Message } from '@/core/model/checkout-message';
import type { ToldTry } from '@/core/state/pending-orders';
import { priceText } from '@/core/theme/price-text';

/**
 * Used where eWAY returns no encrypted card or access code, where it reports no charge, and where
 * a token or encrypted security code comes back empty.
 */
export const providerFailed: Message = {
  title: 'Unable to process order',
  body: 'Something went wrong processing your order. Please try again momentarily, or contact the store if the issue persists.',
};

export const orderFailed: Message = {
  title: 'Unable to process order',
  body: 'We experienced an issue placing your order. Please try again momentarily, or contact the store if the issue persists.',
};

/**
 * Says outright that nothing was charged, so it fits only while no earlier try can still stand.
 */
export const orderChanged: Message = {
  title: 'Your order has changed',
  body: "Please check it and place it again. You haven't been charged.",
};

/** The same while an earlier try at it may stand. */
export const orderChangedSince: Message = {
  title: orderChanged.title,
  body: "Please check it and place it again. If your last try has gone through, you won't pay twice.",
};

/** Before a further order. */
export const paidBefore = (amount: number, certainty: 'were' | 'may have been'): Message => ({
  title: 'An earlier payment has no order',
  body: `You ${certainty} charged ${priceText(amount)} earlier. If you order the same as then, you won't be charged again. Otherwise, please contact the store for a refund.\n\nWhat is in your cart now hasn't been charged.`,
});

/** For the same order, where the first payment got no answer and the next one can't take its place. */
export const payingAgain = (amount: number): Message => ({
  title: 'Your last payment may still arrive',
  body: `You may have been charged ${priceText(amount)} for this order already. Please check that before you pay again. If you are charged twice, contact the store for a refund.`,
});

const detailsMayBeLost = 'The store may not know what you have changed since: its notes, table or time.';

/** What the customer is told before they pay. */
export function earlierTryText({ amount, charged, isOtherOrder, otherDetails }: ToldTry) {
  const price = priceText(amount);
  // A further order is settled first, so `otherDetails` has no effect on it: changed notes, table
  // or time matter only when the same order is tried again.
  if (isOtherOrder) {
    const before = charged
      ? `You were charged ${price} earlier, and may have no order for it.`
      : `Your last order for ${price} may have been placed.`;
    return `${before} This one would be a further order.`;
  }
  const text = charged
    ? `You have already paid ${price} for this order.`
    : `Your last try may have gone through. If so, it stands at ${price} and you won't pay twice.`;
  // With `charged` and `otherDetails` both true, the customer reads that the order is already
  // paid, followed by the warning about changed details.
  return otherDetails ? `${text} ${detailsMayBeLost}` : text;
}

/** The store has stopped taking it since it was chosen. */
export const methodGone: Message = {
  title: 'Please choose another way to pay',
  body: "This store doesn't take the one that you chose any more. You haven't been charged.",
};

/**
 * `pay` returns this for a free or unchosen source, and for a typed card whose method is neither
 * eWAY nor Stripe. A total of 0 counts as paid before that check, so it doesn't lead here.
 */
export const noMethod: Message = { title: 'No payment method selected', body: 'Please select a payment method' };

/**
 * During a payment this comes back before the new card is charged, because a signed-in customer's
 * card must be saved first.
 */
export const cardNotAdded: Message = {
  title: 'Unable to add card',
  body: 'Something went wrong while trying to add your new card, please check the details and try again',
};

export const cardNotSaved: Message = {
  title: 'Unable to save card',
  body: 'We experienced an issue while saving your card. Please check the card details and try again',
};

export const cardNotUpdated: Message = {
  title: 'Unable to update card',
  body: 'There was an issue updating your card. If the issue persists please contact support.',
};

export const cardNotRemoved: Message = {
  title: 'Unable to remove card',
  body: 'There was an issue removing your card. If the issue persists please contact support.',
};

export const notRefreshed: Message = {
  title: 'Refresh Error',
  body: 'Something went wrong while refreshing your details. Please refresh the app and try again.',
};
