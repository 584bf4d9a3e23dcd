import type { Id } from '@/core/model/id';
import { sameId } from '@/core/model/id';
import type { Site } from '@/core/model/site';

/** By order type id, as text: whether a record is sold for it. */
type OrderTypes = Record<string, boolean> | undefined;

/** Whether the product or its category is kept from the chosen order type. */
export const isUnavailableFor = (orderType: Id | undefined, product: OrderTypes, category: OrderTypes) =>
  [product, category].some((types) => types?.[String(orderType)] === false);

/** For which of the site's order types a product is sold: "Pickup and Dine in only". */
export function availabilityString(site: Site | undefined, product: OrderTypes, category: OrderTypes): string {
  const sold = [product, category].flatMap((types) => Object.keys(types ?? {}).filter((id) => types?.[id] === true));
  const names = [...new Set(sold)]
    .map((id) => site?.order_types.find((type) => sameId(type.id, id)))
    .flatMap((type) => (type ? [type.name ?? ''] : []));
  const last = names.pop();
  if (last === undefined) return 'Unavailable';
  return `${names.length > 0 ? `${names.join(', ')} and ` : ''}${last} only`;
}
