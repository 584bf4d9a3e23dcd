import { shallowEqual, useSelector } from 'react-redux';
import { findById } from '@/core/model/id';
import type { Promotion } from '@/core/model/promotion';
import { type Shop, shopOf } from '@/core/promotions/shop';

/** The same record until one of its parts changes. */
export const useShop = () => useSelector(shopOf, shallowEqual);

/** A promotion as it is now. One that has left the list since it was tapped is offered at no site. */
export const asItIsNow = (tapped: Promotion, { promotions }: Shop): Promotion =>
  findById(promotions, tapped.id) ?? { ...tapped, sites: [] };
