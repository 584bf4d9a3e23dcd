import type { CategoryTimeRestriction } from '@/core/model/menu';
import type { PictureName } from '../pictures';
import type { Offer } from './sites';

/** The words in which the menu is written; `records.ts` turns them into what the backend sends. */

export type Size = Offer & {
  /** The same size has the same id on every dish, so that a deal can ask for any large pizza. */
  id: number | string;
  name: string;
  price: number;
  byDefault?: boolean;
  description?: string;
};

export type Option = Offer & {
  name: string;
  price: number;
  bySize?: Record<number, number>;
  byDefault?: boolean;
  description?: string;
  picture?: PictureName;
  tags?: string[];
  /** How many of it are in the dish as it comes. */
  quantity?: number;
  most?: number;
  /** What has to be chosen along with it. */
  opens?: Choice[];
};

export type Choice = Offer & {
  id: number;
  name: string;
  kind: string;
  least: number;
  most: number;
  options: Option[];
  swap?: boolean;
  ingredients?: boolean;
  folded?: boolean;
};

export type Dish = Offer & {
  name: string;
  description: string | null;
  sizes: Size[];
  tags?: string[];
  /** The dish's own key names its picture when nothing is said; "" is a dish without one. */
  picture?: PictureName | '';
  choices?: Choice[];
  /** So many added options cost nothing. */
  included?: number;
  /** A tile that opens these dishes of its category. */
  opens?: string[];
  /** Found only behind its group's tile. */
  hidden?: boolean;
};

type DishDetails = Omit<Dish, 'name' | 'description' | 'sizes'>;

type CategoryDetails = Offer & {
  slug?: string;
  picture?: PictureName;
  subcategories?: string[];
  hours?: Omit<CategoryTimeRestriction, 'site_id'>;
};

export type CategoryNotes<Key extends string = string> = CategoryDetails & {
  id: number;
  name: string;
  description: string | null;
  dishes: Record<Key, Dish>;
  /** The dishes' ids by their keys: the category's id and the place in it. */
  ids: Record<Key, number>;
};

const oneSize = 100;

export const dish = (
  name: string,
  description: string | null,
  price: number | Size[],
  details: DishDetails = {},
): Dish => ({
  name,
  description,
  sizes: typeof price === 'number' ? [{ id: oneSize, name: 'Regular', price, byDefault: true }] : price,
  ...details,
});

export const group = (name: string, description: string, opens: string[], details: DishDetails = {}): Dish => ({
  name,
  description,
  sizes: [],
  opens,
  ...details,
});

export const category = <Key extends string>(
  id: number,
  name: string,
  description: string | null,
  details: CategoryDetails,
  dishes: Record<Key, Dish>,
): CategoryNotes<Key> => ({
  ...details,
  id,
  name,
  description,
  dishes,
  ids: Object.fromEntries(Object.keys(dishes).map((key, place) => [key, id * 100 + place + 1])) as Record<Key, number>,
});

type OptionDetails = Omit<Option, 'name' | 'price'>;

export const option = (name: string, price = 0, details: OptionDetails = {}): Option => ({ name, price, ...details });

type ChoiceDetails = Partial<Pick<Choice, 'least' | 'most' | 'folded'>> & Offer;

export const chooseOne = (id: number, name: string, options: Option[], details: ChoiceDetails = {}): Choice => ({
  id,
  name,
  kind: 'SINGLE',
  least: 1,
  most: 1,
  options,
  ...details,
});

export const chooseSome = (id: number, name: string, options: Option[], details: ChoiceDetails = {}): Choice => ({
  id,
  name,
  kind: 'MULTIPLE',
  least: 0,
  most: 0,
  options,
  ...details,
});

/** Each option any number of times. */
export const chooseHowMany = (id: number, name: string, options: Option[], details: ChoiceDetails = {}): Choice => ({
  ...chooseSome(id, name, options, details),
  kind: 'quantity',
});

/** The default option is part of the dish; another one takes its place. */
export const swap = (id: number, name: string, options: Option[]): Choice => ({
  ...chooseOne(id, name, options),
  swap: true,
});

/** What the dish is made of, to have more or less of. */
export const ingredients = (id: number, options: Option[]): Choice => ({
  ...chooseHowMany(id, 'Make it yours', options),
  kind: 'QUANTITY',
  ingredients: true,
});
