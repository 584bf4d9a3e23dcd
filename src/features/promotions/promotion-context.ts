import { shallowEqual, useSelector } from 'react-redux';
import { findById } from '@/core/model/id';
import type { Promotion } from '@/core/model/promotion';
import { type PromotionContext, promotionContextOf } from '@/core/promotions/promotion-context';

/** Redraws only when one of the context's fields changes. */
export const usePromotionContext = () => useSelector(promotionContextOf, shallowEqual);

/** The current record of a tapped promotion. One that has left the list since is returned as available nowhere. */
export const asItIsNow = (tapped: Promotion, { promotions }: PromotionContext): Promotion =>
  findById(promotions, tapped.id) ?? { ...tapped, sites: [] };
