import { weakMapMemoize } from 'reselect';
import { lowestPrice } from '@/core/cart/display-price';
import { findById, hasId, type Id } from '@/core/model/id';
import { type Category, chosenVariations, isAvailableAt, isGroup, type Product } from '@/core/model/menu';
import type { ProductGroupData } from '@/core/state/app-state';

/** Every product that a site offers, those within groups included, in the menu's order. */
const offeredAt = weakMapMemoize((menu: readonly Category[], siteId: Id | null): Product[] =>
  menu
    .filter((category) => isAvailableAt(category, siteId))
    .flatMap(({ products }) => products ?? [])
    .filter((product) => isAvailableAt(product, siteId)),
);

/** The products of a group that a site offers. */
const groupMembers = (group: Product, menu: readonly Category[], siteId: Id | null): Product[] =>
  offeredAt(menu, siteId).filter(({ id }) => hasId(group.products, id));

/** The lowest price among a group's members; 0 where none is offered. */
export function getGroupPrice(group: Product, menu: readonly Category[], siteId: Id | null): number {
  const prices = groupMembers(group, menu, siteId)
    .map((member) => lowestPrice(member, siteId))
    .filter((price) => price !== null);
  return prices.length > 0 ? Math.min(...prices) : 0;
}

type Offer = Pick<ProductGroupData, 'products' | 'upsellProducts' | 'includes' | 'excludes'>;

/** The members to choose from. An offer may leave some out, and bring records of its own for others. */
export function groupRows(group: Product, offer: Offer, menu: readonly Category[], siteId: Id | null): Product[] {
  const { products, upsellProducts, excludes } = offer;
  const canBeChosen = (member: Product) => {
    const variations = (member.variations ?? []).filter((variation) => isAvailableAt(variation, siteId));
    return isGroup(member) || chosenVariations(variations, offer).length > 0;
  };
  return groupMembers(group, menu, siteId)
    .filter(({ id }) => !upsellProducts || findById(upsellProducts, id))
    .filter(({ id }) => !hasId(excludes, id))
    .filter(canBeChosen)
    .map((member) => products?.find(({ id }) => id === member.id) ?? member);
}
