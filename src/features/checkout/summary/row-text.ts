import { entriesPrice, isPercentageDeal } from '@/core/cart/cart-total';
import { cartEntryPrice } from '@/core/cart/entry-price';
import { holds } from '@/core/cart/stamps';
import { isHiddenSet } from '@/core/customise/hidden-sets';
import {
  type CartLine,
  type CartModifierEntry,
  dealOf,
  halfHalfOf,
  isItemLine,
  isRewardLine,
  productOf,
} from '@/core/model/cart';
import { asUnit } from '@/core/model/cart-rows';
import { titleCase } from '@/core/model/character-references';
import { findById, type Id } from '@/core/model/id';
import { exact, readAmount, sumOf } from '@/core/model/money';
import { termsAt } from '@/core/model/promotion';
import { dealSurchargesIn } from '@/core/promotions/deal-surcharges';
import { isExactlyTrue } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';

/** A line below a row's title: a choice, a choice within a choice, or the name of a half. */
export type Detail = { text: string; kind: 'option' | 'nested' | 'half' };

/** All that a row of the cart says. */
export type RowText = {
  count: number;
  title: string;
  details: Detail[];
  /** For all its units. */
  total: number;
  /** One of the three, and the list price where the row costs less. */
  price: { text?: string; points?: number; free?: true; struck?: string };
};

function titleOf(line: CartLine) {
  const [{ name }] = line;
  if (isRewardLine(line)) return titleCase(`Free ${name} Deal`);
  const { variations, selectedVariation } = productOf(line) ?? {};
  const variation = variations && variations.length > 1 && findById(variations, selectedVariation)?.name;
  return titleCase(variation ? `${name} - ${variation}` : name);
}

function optionText(option: CartModifierEntry, siteId: Id, plus: string, share: number) {
  const price = cartEntryPrice(option, siteId, 'cart-row') * share;
  return `${option.quantity < 0 ? '-' : plus} ${titleCase(option.name)}${price === 0 ? '' : ` (${priceText(price)})`}`;
}

function choicesOf(line: CartLine, siteId: Id): Detail[] {
  const halves = halfHalfOf(line)?.halves;
  if (halves) {
    return halves.flatMap(([half, ...options]): Detail[] => [
      { kind: 'half', text: titleCase(half.name) },
      ...options.map((option): Detail => ({ kind: 'option', text: optionText(option, siteId, '+', 0.5) })),
    ]);
  }
  const [, ...options] = line;
  const plus = isExactlyTrue('checkout,hide_modifier_plus_sign') ? '' : '+';
  return options
    .filter(({ option_set_id: id, option_set_name: name }) => !isHiddenSet({ id, name }))
    .map((option) => ({
      kind: option.parent_option_set_id ? 'nested' : 'option',
      text: optionText(option, siteId, plus, 1),
    }));
}

/** What comes on top of a line: a half & half's own surcharge, and what a combo asks for it. */
function surchargesOf(line: CartLine, cart: readonly CartLine[]) {
  const own = halfHalfOf(line)?.surcharges?.slice(0, 1) ?? [];
  return [
    ...own.map(({ name, price }) => ({ name, price: readAmount(price) })),
    ...dealSurchargesIn(cart)(line).map(({ name, price, quantity }) => ({
      name: titleCase(name),
      price: readAmount(price) * quantity,
    })),
  ];
}

/** A combo's dishes show their own prices, so its row shows what it takes off them: the rows add up to the subtotal. */
function coveredBy(line: CartLine, cart: readonly CartLine[], siteId: Id) {
  const deal = dealOf(line);
  if (deal?.type !== 'combo') return 0;
  const dishes = cart.filter((each) => isItemLine(each) && holds(each, deal.uniqueDealID));
  return sumOf(dishes, (dish) => entriesPrice(dish, siteId, 'cart-row') - entriesPrice(dish, siteId, 'checkout'));
}

const isPunchCardDish = (line: CartLine) => productOf(line)?.loyalty_id !== undefined;

function priceOf(line: CartLine, siteId: Id, count: number, total: number, list: number): RowText['price'] {
  const { loyaltyPointsUsed: points = 0, type } = productOf(line) ?? {};
  if (points > 0) return { points: points * count };
  const deal = dealOf(line);
  if (deal && isPercentageDeal(line)) return { text: `-${readAmount(termsAt(deal, siteId)?.price)}%` };
  const struck = total === list ? undefined : priceText(list);
  const showsWorth = type === 'promotional_product' || isPunchCardDish(line);
  if (total === 0) return { free: true, struck: showsWorth ? struck : undefined };
  return { text: priceText(total), struck };
}

/** `row` is one of `groupCart(cart)`. */
export function rowText(row: CartLine, cart: readonly CartLine[], siteId: Id): RowText {
  const count = Number(row[0].quantity);
  const line = asUnit(row);
  const surcharges = surchargesOf(line, cart);
  const beside = sumOf(surcharges, ({ price }) => price) - coveredBy(line, cart, siteId);
  // The row of a punch card's reward shows no amount, so its free dish must show that it is free.
  const place = isPunchCardDish(line) ? 'checkout' : 'cart-row';
  const own = sumOf(line, (entry) =>
    'promotion_price' in entry && (entry.promotion_price ?? null) !== null
      ? readAmount(entry.promotion_price)
      : cartEntryPrice(entry, siteId, place),
  );
  const total = exact((own + beside) * count);
  const list = exact((entriesPrice(line, siteId, 'list-price') + beside) * count);
  return {
    count,
    title: titleOf(line),
    details: [
      ...choicesOf(line, siteId),
      ...surcharges.map(
        ({ name, price }): Detail => ({ kind: 'option', text: `+ ${name || 'Surcharge'} (${priceText(price)})` }),
      ),
    ],
    total,
    price: priceOf(line, siteId, count, total, list),
  };
}
