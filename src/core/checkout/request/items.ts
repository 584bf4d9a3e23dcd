import { cartEntryPrice } from '@/core/cart/entry-price';
import { isNested } from '@/core/customise/dish';
import { halfProduct } from '@/core/customise/half-half';
import { isUnder } from '@/core/customise/options';
import {
  type CartLine,
  type CartModifierEntry,
  type CartProductEntry,
  type HalfHalfEntry,
  type ItemLine,
  isItemLine,
} from '@/core/model/cart';
import { groupCart } from '@/core/model/cart-rows';
import { plainText } from '@/core/model/character-references';
import { findById, type Id } from '@/core/model/id';
import { siteEntry } from '@/core/model/menu';
import { exact, readAmount, sumOf } from '@/core/model/money';
import type { OrderItemRecord, OrderModifierRecord, OrderSideRecord } from '@/core/model/order';
import { dealSurchargesIn } from '@/core/promotions/deal-surcharges';
import type { PromotionList } from './promotion-list';

type Writing = { siteId: Id; promotions: PromotionList };

function dishFields({ id, name, category_id, variations = [], selectedVariation }: CartProductEntry, siteId: Id) {
  const variation = findById(variations, selectedVariation);
  const price = siteEntry(variation, siteId)?.price;
  if (!variation || price === undefined) throw new Error(`${name} has no price at site ${siteId}`);
  const fullName = variations.length > 1 ? `${name} - ${variation.name}` : name;
  return { product_id: id, variation_id: variation.id, category_id, name: fullName, price };
}

/** A half's record has no field for a note, so the item carries it under the half's name. */
const halvesNotes = ({ halves }: HalfHalfEntry) =>
  halves
    .map(halfProduct)
    .flatMap(({ name, notes }) => (notes ? `${plainText(name)}: ${notes}` : []))
    .join('; ') || undefined;

const optionRecord = (option: CartModifierEntry, { siteId, promotions }: Writing): OrderModifierRecord => ({
  quantity: option.quantity,
  price: cartEntryPrice({ ...option, quantity: 1 }, siteId, 'request'),
  name: plainText(option.name),
  id: option.id,
  modifier_list_id: option.option_set_id,
  promotion: promotions.reference(option),
});

const optionsPrice = (options: CartModifierEntry[], siteId: Id) =>
  sumOf(options, (option) => cartEntryPrice(option, siteId, 'checkout'));

const optionRecords = (options: CartModifierEntry[], writing: Writing) =>
  options
    .filter((option) => !isNested(option))
    .map((option) => ({
      ...optionRecord(option, writing),
      modifiers: options.filter(isUnder(option)).map((nested) => optionRecord(nested, writing)),
    }));

function sideRecord([half, ...options]: CartLine, whole: HalfHalfEntry, writing: Writing): OrderSideRecord {
  const dish = dishFields(half as CartProductEntry, writing.siteId);
  return {
    ...dish,
    quantity: 0.5,
    promotion: writing.promotions.reference(whole),
    modifiers: options.map((option) => ({ ...optionRecord(option, writing), quantity: option.quantity / 2 })),
    line_price: exact((readAmount(dish.price) + optionsPrice(options, writing.siteId)) / 2),
  };
}

/** Equal lines of the cart as one record each. */
export function itemRecords(cart: readonly CartLine[], writing: Writing): OrderItemRecord[] {
  const { siteId, promotions } = writing;
  const dealSurchargesOf = dealSurchargesIn(cart);

  const record = (group: ItemLine): OrderItemRecord => {
    const [main, ...options] = group;
    const product = main.halfHalf ? undefined : main;
    const dish = main.halfHalf ? { variation_id: 0, name: main.name, price: main.price } : dishFields(main, siteId);
    const quantity = readAmount(main.quantity);
    const unitPrice = readAmount(product?.type === 'promotional_product' ? product.promotion_price : dish.price);
    const promotion = promotions.itemReference(main);
    // A line has room for one surcharge of its deal, though the total holds them all.
    const extra = dealSurchargesOf(group).at(-1);
    const ofDeal = promotion && { id: promotion.id, number: promotion.number };
    return {
      ...dish,
      quantity,
      notes: main.halfHalf ? halvesNotes(main) : main.notes,
      promotion,
      loyalty: main.loyalty_id ? { id: main.loyalty_id } : undefined,
      upsell: product?.upsell_id ? { id: product.upsell_id } : undefined,
      surcharges: extra
        ? [{ id: extra.product_id, price: extra.price, quantity: extra.quantity, promotion: ofDeal }]
        : (main.surcharges ?? []),
      modifiers: optionRecords(options, writing),
      line_price: exact((unitPrice + optionsPrice(options, siteId)) * quantity),
      sides: main.halfHalf && main.halves.map((half) => sideRecord(half, main, writing)),
    };
  };
  return groupCart(cart).filter(isItemLine).map(record);
}
