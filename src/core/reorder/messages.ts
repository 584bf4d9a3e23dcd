import type { OrderRefusal } from '@/core/checkout/placing/send-order';
import type { Message } from '@/core/model/checkout-message';

export const siteGone: Message = {
  title: 'Unable to quick reorder',
  body: 'The site that this order was for is no longer available',
};

export const noPickup: Message = {
  title: 'Unable to quick reorder',
  body: 'The site that this order was for does not offer pickup orders.',
};

export const needsDetails: Message = {
  title: 'Unable to quick reorder',
  body: 'This store needs more details for an order, such as your table. Please order from the menu.',
};

/** At a kiosk. */
export const madeElsewhere: Message = {
  title: 'Unable to quick reorder',
  body: 'This order was made at another store. To have it here, open it and add it to your cart.',
};

export const notFetched: Message = { title: 'Something went wrong', body: 'We were unable to fetch some information' };

export const noProducts: Message = { title: 'Unable to reorder', body: 'This order contains no valid products.' };

export const noCard: Message = {
  title: 'There are no cards saved to this account',
  body: 'Save a card to your account to use quick reordering.',
};

/** How a reorder may differ from the order that it repeats. */
export const changes = {
  prices: 'The prices of some items have changed.',
  products: 'Some products are no longer available.',
  deals: 'Some deals no longer apply.',
  notes: "Notes on dishes aren't carried over.",
};

export const reorderRefused = ({ code, detail = '' }: OrderRefusal): Message => ({
  title: 'Unable to process order',
  body:
    code === 'INVALID_ORDER_ITEM' ? 'Your order contains items that are no longer available or have changed.' : detail,
});
