import { creditsValid } from '@/core/checkout/deals/promotions-in-cart';
import type { Bill } from '@/core/checkout/money/bill';
import { providerRound } from '@/core/checkout/money/rounding';
import type { OrderContext } from '@/core/checkout/order-context';
import { creditPhase } from '@/core/model/company';
import { creditOf } from '@/core/model/customer';
import { sumOf } from '@/core/model/money';
import { pointsSchemeOf } from '@/core/model/site';
import { isExactlyTrue } from '@/core/theme';
import { currencySymbol, priceText } from '@/core/theme/price-text';

export type TotalRow =
  | {
      label: string;
      value: string;
      look?: 'credits_alt' | 'credits' | 'loyalty_points';
      step?: 'spendPoints' | 'spendCredit';
    }
  | { freeDelivery: { forbidsCredit: boolean } };

/** With its cents, even where the brand leaves zeros out. */
const inFull = (amount: number) => `${currencySymbol()}${amount.toFixed(2)}`;

/** The bill line by line, down to the total. */
export function totalRows(context: OrderContext, bill: Bill): TotalRow[] {
  const { company, user, site } = context;
  const { delivery, credit, points, surcharges } = bill;
  const row = (label: string, amount: number) => ({ label, value: priceText(amount) });
  const hasCredit = creditOf(user) > 0;
  const creditAt = (phase: ReturnType<typeof creditPhase>) =>
    company?.apply_all_credit &&
    credit > 0 &&
    creditPhase(company) === phase && {
      ...row('Credit', -credit),
      look: 'credits_alt' as const,
    };
  const surchargeOf = (name: string) => sumOf(surcharges, ({ data, total }) => (data.name === name ? total : 0));

  const rows: (TotalRow | false | null | undefined)[] = [
    !isExactlyTrue('checkout,hide_sub_total') && row('Subtotal', bill.subtotal),
    creditAt('before_delivery_fee'),
    delivery && { label: 'Delivery fee', value: delivery.isFree ? 'Free' : inFull(delivery.fee) },
    delivery?.isFree && { freeDelivery: { forbidsCredit: !creditsValid(bill.cart, context) } },
    bill.percentageDiscounts > 0 && row('Discounts', -bill.percentageDiscounts),
    ...[...new Set(surcharges.map(({ data }) => data.name))].map((name) =>
      row(name, providerRound(surchargeOf(name), company)),
    ),
    bill.rounding !== 0 && row('Rounding', bill.rounding),
    Boolean(company?.loyalty_enabled && pointsSchemeOf(site)) && {
      label: 'Loyalty Points',
      value: points > 0 ? priceText(-points / 100) : 'Apply Points',
      look: 'loyalty_points',
      step: 'spendPoints',
    },
    // Where all credit is taken by itself, there is nothing to choose.
    hasCredit &&
      !company?.apply_all_credit && {
        label: 'Credits',
        value: credit > 0 ? `-${inFull(credit)}` : 'Apply Credits',
        look: 'credits',
        step: 'spendCredit',
      },
    creditAt('after_delivery_fee'),
  ];
  return rows.flatMap((each) => each || []);
}
