/*
 * Pins down how the order types of a product and its category are put into words, and when they
 * rule out the chosen one.
 */
import type { Site } from '@/core/model/site';
import { availabilityString, isUnavailableFor } from './availability';

const site = {
  order_types: [
    { id: 1, name: 'Pickup' },
    { id: 2, name: 'Delivery' },
    { id: 3, name: 'Dine in' },
  ],
} as Site;

// Id 9 is allowed but the site has no such order type, so no name is left and the text is
// "Unavailable".
test.each([
  [{ 2: false, 1: true }, undefined, 'Pickup only'],
  [{ 2: false, 1: true }, { 1: true, 3: true }, 'Pickup and Dine in only'],
  [{ 1: true, 2: true, 3: true }, undefined, 'Pickup, Delivery and Dine in only'],
  [{ 2: false, 9: true }, undefined, 'Unavailable'],
  [undefined, undefined, 'Unavailable'],
])('a product for %j in a category for %j is sold for: %s', (product, category, text) => {
  expect(availabilityString(site, product, category)).toBe(text);
});

// Just an explicit false refuses; a missing entry does not.
test.each([
  ['refused by the product', { 2: false }, undefined, true],
  ['refused by the category', { 2: true }, { 2: false }, true],
  ['not named', { 1: false }, {}, false],
])('an order type %s', (_, product, category, isUnavailable) => {
  expect(isUnavailableFor(2, product, category)).toBe(isUnavailable);
});
