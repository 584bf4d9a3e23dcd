import type { MenuSiteEntry } from '@/core/model/menu';
import { roundToCents } from '@/core/model/money';

export const surryHills = 1;
export const fitzroy = 2;
export const norwood = 3;
export const fremantle = 4;
export const portland = 5;
export const newtown = 6;

const everySite = [surryHills, fitzroy, norwood, fremantle, portland, newtown];

/** How order types are numbered at every site. */
export const orderTypes = { pickup: 1, delivery: 2, dineIn: 3, catering: 4 };

type OrderTypeName = keyof typeof orderTypes;

/** Where and how something can be had. */
export type Offer = {
  /** Sites that never had it. */
  notAt?: number[];
  /** Sites that took it off the menu for now. */
  offAt?: number[];
  soldOutAt?: number[];
  /** Only for these ways of ordering. */
  only?: OrderTypeName[];
};

/** Prices are Sydney's; the west pays more for freight, and Portland charges in US dollars. */
const priceAt = (site: number, price: number) => {
  if (site === fremantle) return roundToCents(price + (price >= 10 ? 1 : price >= 4 ? 0.5 : 0));
  if (site === portland) return Math.round(price * 1.6) / 2;
  return price;
};

const orderTypeMap = (only: OrderTypeName[]) =>
  Object.fromEntries(Object.entries(orderTypes).map(([name, id]) => [id, only.includes(name as OrderTypeName)]));

type Prices = {
  price?: number;
  /** The till's extras, and everything at Fitzroy's till, come as decimal text. */
  asText?: boolean;
  /** Other prices by the id of the chosen size. */
  bySize?: Record<number, number>;
};

export const siteEntries = (
  { notAt = [], offAt = [], soldOutAt = [], only }: Offer,
  { price, asText, bySize }: Prices = {},
): MenuSiteEntry[] =>
  everySite
    .filter((id) => !notAt.includes(id))
    .map((id) => {
      const amount = (sydney: number) => {
        const value = priceAt(id, sydney);
        return asText || id === fitzroy ? value.toFixed(2) : value;
      };
      return {
        id,
        available: !offAt.includes(id),
        ...(price !== undefined && { price: amount(price) }),
        ...(soldOutAt.includes(id) && { in_stock: false }),
        ...(only && { order_types: orderTypeMap(only) }),
        ...(bySize && {
          price_overrides: Object.entries(bySize).map(([size, other]) => ({
            target: Number(size),
            price: amount(other),
          })),
        }),
      };
    });
