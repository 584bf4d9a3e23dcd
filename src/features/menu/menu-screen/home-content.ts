import type { SignedInCustomer } from '@/core/model/customer';
import { findById } from '@/core/model/id';
import type { Promotion } from '@/core/model/promotion';
import type { HomeElement } from '@/core/model/site';

type Circumstances = { user: SignedInCustomer; promotions: readonly Promotion[] };

const isVerified = ({ user }: Circumstances) => user !== false && Boolean(user.verified_number);

function holds(keyword: string, at: Circumstances): boolean {
  if (keyword === 'logged_out') return !at.user;
  if (keyword === 'logged_in') return Boolean(at.user);
  if (keyword === 'mobile_unverified') return !isVerified(at);
  if (keyword === 'mobile_verified') return isVerified(at);
  const promotion = findById(at.promotions, keyword.split(':')[1]);
  if (keyword.includes('deal_not_claimed')) return !promotion || promotion.claimed === false;
  return keyword.includes('deal_claimed') && promotion?.claimed === true;
}

type Content = Circumstances & { data: readonly HomeElement[]; hiddenGroups: readonly string[] };

/** Whether a site's home page has anything left to show to this customer. */
export const homeHasShowableContent = ({ data, hiddenGroups, ...at }: Content) =>
  data.some(
    ({ group_id, conditions }) =>
      !(group_id && hiddenGroups.includes(group_id)) && (conditions ?? []).every((keyword) => holds(keyword, at)),
  );
