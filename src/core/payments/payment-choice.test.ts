/*
 * Checks how the payment sheet opens, which source a choice leads to, and how surcharges are added
 * up for one method. The first two tables run the real choice functions on small lists built by
 * `offering`.
 */
import { surchargesOf } from '@/core/checkout/money/charges';
import type { PaymentType, SavedCard, SitePaymentMethod } from '@/core/model/payment';
import type { SiteSurcharge } from '@/core/model/site';
import { type Choice, newCard, openingChoice, openingMethod, paymentSourceOf } from './payment-choice';
import { emptyCard } from './typed-card';

/**
 * Ids follow the position from 0, so the second type is the default; a list of one has no default.
 */
const offering = (...types: SitePaymentMethod['type'][]) => types.map((type, id) => ({ id, type, default: id === 1 }));
const visa = { id: 1, default: false } as SavedCard;
const usual = { id: 2, default: true } as SavedCard;

// Stripe is the default here. A card chosen before is ignored and PayPal isn't offered, so both
// fall back to Stripe, while cash is kept.
test.each<[PaymentType, SavedCard[], Choice]>([
  ['credit_card', [], newCard],
  ['credit_card', [visa, usual], { type: 'credit_card', saved: usual }],
  ['credit_card', [visa], { type: 'unchosen_card', saved: null }],
  ['cash', [usual], { type: 'cash', saved: null }],
  ['paypal', [], newCard],
])('after %s and with the cards %j the sheet opens on %j', (before, cards, choice) =>
  expect(openingChoice(openingMethod(offering('cash', 'stripe'), before) as SitePaymentMethod, cards)).toEqual(choice),
);

// In the third case eWAY takes the card although Stripe is listed first, so the code "12" is
// checked and found incomplete.
test.each<[string, Choice, SitePaymentMethod['type'][], string, string | undefined]>([
  ['an unfinished form', newCard, ['stripe'], '', undefined],
  ["Square's card, though cash is the default", newCard, ['square', 'cash'], '', 'square'],
  ['a saved eWAY card without its code', { ...newCard, saved: visa }, ['stripe', 'eway'], '12', undefined],
  ['a saved eWAY card with it', { ...newCard, saved: visa }, ['eway'], '1234', 'saved'],
  ['a method that is not offered', { type: 'cash', saved: null }, ['stripe'], '', undefined],
])('what pays for %s', (_case, choice, types, code, by) =>
  expect(paymentSourceOf(choice, offering(...types), emptyCard, code)?.by).toBe(by),
);

test("a method's own surcharges are summed up by name", () => {
  const applied = (name: string, payment_methods: string[], total: number) => ({
    data: { name, payment_methods } as SiteSurcharge,
    total,
  });
  const all = [
    applied('Card', ['2'], 1),
    applied('Holiday', [], 4),
    applied('Other', ['3'], 8),
    applied('Card', ['2'], 2),
  ];
  // Only the two "Card" entries name method 2, giving 1 + 2 = 3; "Holiday" names no method and
  // "Other" names method 3.
  expect(surchargesOf({ id: 2, type: 'stripe' }, all)).toEqual([{ name: 'Card', total: 3 }]);
});
