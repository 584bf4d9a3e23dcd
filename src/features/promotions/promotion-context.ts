import { shallowEqual, useSelector } from 'react-redux';
import { findById } from '@/core/model/id';
import type { Promotion } from '@/core/model/promotion';
import { type PromotionContext, promotionContextOf } from '@/core/promotions/promotion-context';

/** The same record until one of its parts changes. */
export const usePromotionContext = () => useSelector(promotionContextOf, shallowEqual);

/** A promotion as it is now. One that has left the list since it was tapped is offered at no site. */
export const asItIsNow = (tapped: Promotion, { promotions }: PromotionContext): Promotion =>
  findById(promotions, tapped.id) ?? { ...tapped, sites: [] };
