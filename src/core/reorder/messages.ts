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

export const notFetched: Message = { title: 'Something went wrong', body: 'We were unable to fetch some information' };

export const noProducts: Message = { title: 'Unable to reorder', body: 'This order contains no valid products.' };

export const noCard: Message = {
  title: 'There are no cards saved to this account',
  body: 'Save a card to your account to use quick reordering.',
};

export const reorderRefused = ({ code, detail = '' }: OrderRefusal): Message => ({
  title: 'Unable to process order',
  body:
    code === 'INVALID_ORDER_ITEM' ? 'Your order contains items that are no longer available or have changed.' : detail,
});
