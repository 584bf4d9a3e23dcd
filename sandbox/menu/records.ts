/*
 * Turns the notes of one category into the record that the backend would send. `categoryRecord`
 * makes a product of each dish, which in turn makes its sizes, sets and options, and the offer at
 * each level becomes a list of site entries. Ids are worked out from places and never stored, so
 * the order of the notes decides them.
 */
import type { Category, OptionItem, OptionSet, Product, Variation } from '@/core/model/menu';
import type { CategoryNotes, Choice, Dish, Option, Size } from './notation';
import { siteEntries } from './sites';

/**
 * Only undefined counts as absent; null, false, 0 and "" stay in the record.
 */
const isFilled = (value: unknown) => value !== undefined;
const compact = <T extends object>(record: T): T =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => isFilled(value))) as T;

const variation = ({ id, name, price, byDefault = false, description, ...offer }: Size): Variation =>
  compact({ id, name, on_by_default: byDefault, description, sites: siteEntries(offer, { price }) });

/**
 * The third option of set 298 is 29803. A set can hold 99 options before its numbers run into
 * those of the next.
 */
const optionId = (choice: Choice, place: number) => choice.id * 100 + place + 1;

const optionItem = (choice: Choice, option: Option, place: number, picture: (name: string) => string): OptionItem =>
  compact({
    id: optionId(choice, place),
    name: option.name,
    description: option.description,
    image: option.picture && picture(option.picture),
    tags: option.tags,
    on_by_default: option.byDefault ?? false,
    // The limit of a single option counts from this.
    quantity: option.quantity ?? (option.most === undefined ? undefined : 0),
    max_selected: option.most,
    modifiers: option.opens?.map(({ id }) => id),
    sites: siteEntries(option, { price: option.price, asText: true, bySize: option.bySize }),
  });

/** The dish's own choices, followed by those that their options open. */
const optionSets = (choices: Choice[], picture: (name: string) => string): OptionSet[] => {
  // Keyed by the choice object itself, so a choice opened from two options is one set with two
  // parents.
  const openers = new Map<Choice, number[]>(choices.map((choice) => [choice, []]));
  // A `Map` also visits keys added while it is being walked, so choices opened by opened choices
  // are reached too. Setting a known key again doesn't bring it back, so the loop ends even if
  // choices open each other.
  for (const choice of openers.keys()) {
    for (const [place, option] of choice.options.entries()) {
      for (const opened of option.opens ?? []) {
        openers.set(opened, [...(openers.get(opened) ?? []), optionId(choice, place)]);
      }
    }
  }
  return [...openers].map(([choice, parents]) =>
    compact({
      id: choice.id,
      name: choice.name,
      min_selected_modifiers: choice.least,
      max_selected_modifiers: choice.most,
      selection_type: choice.kind,
      swap_modifiers: choice.swap ?? false,
      ingredient_list: choice.ingredients ?? false,
      collapsible: choice.folded,
      parent_items: parents.length ? parents : undefined,
      items: choice.options.map((option, place) => optionItem(choice, option, place, picture)),
      sites: siteEntries(choice),
    }),
  );
};

const pictureOf = (key: string) => key.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

export const categoryRecord = (notes: CategoryNotes, pictures: string): Category => {
  const { hours } = notes;
  // An empty name stays empty and gets no address, which marks a dish without a picture.
  const picture = (name: string) => name && `${pictures}/${name}.png`;
  const idOf = (key: string) => {
    // A misspelt key in `opens` stops the menu from being built. Valid ids start above zero, so
    // the check can't reject one.
    if (!notes.ids[key]) throw new Error(`${notes.name} has no dish "${key}".`);
    return notes.ids[key];
  };

  const product = (key: string, dish: Dish): Product => {
    // If several groups open the same dish, the first one in the notes is its holder.
    const holder = Object.keys(notes.dishes).find((other) => notes.dishes[other].opens?.includes(key));
    return compact({
      id: idOf(key),
      name: dish.name,
      description: dish.description,
      image: picture(dish.picture ?? pictureOf(key)),
      category_id: notes.id,
      tags: dish.tags ?? [],
      type: dish.opens && 'group',
      products: dish.opens?.map((member) => String(idOf(member))),
      group_exclusive: dish.hidden ?? false,
      group_id: dish.hidden && holder ? String(idOf(holder)) : undefined,
      included_ingredients: dish.included ?? null,
      favourite: false,
      sites: siteEntries(dish).map((entry) => ({ ...entry, in_stock: entry.in_stock ?? true })),
      variations: dish.sizes.map(variation),
      modifiers: optionSets(dish.choices ?? [], picture),
    });
  };

  const products = Object.entries(notes.dishes).map(([key, dish]) => product(key, dish));
  // Runs of other characters become one hyphen in the slug: "Wood-fired pizza" gives
  // `wood-fired-pizza`. Each site gets its own copy of the hours.
  return compact({
    id: notes.id,
    name: notes.name,
    description: notes.description,
    image: picture(notes.picture ?? ''),
    slug: notes.slug ?? notes.name.toLowerCase().replace(/[^a-z]+/g, '-'),
    product_count: products.length,
    subcategories: notes.subcategories,
    products,
    sites: siteEntries(notes),
    time_restrictions: hours && siteEntries(notes).map(({ id }) => ({ site_id: id, ...structuredClone(hours) })),
  });
};
