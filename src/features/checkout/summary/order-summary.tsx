/*
 * Draws the cart as grouped rows and wires up what a customer can do with each. The row steps are
 * made once and receive only a position; they look up the newest lines and rows through `newest`
 * when called. A quick-add product is shown as a chip instead of a row, and the upsell strip goes
 * above or below by configuration.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { quickAddProduct } from '@/core/cart/quick-add-product';
import type { OrderContext } from '@/core/checkout/order-context';
import { isLineOf, openRow, removeRow, reportRemoved } from '@/core/checkout/row-steps';
import { restrictionOfLine } from '@/core/checkout/time/category-times';
import { type CartLine, dealOf, isFreeDeliveryLine, isItemLine } from '@/core/model/cart';
import { groupCart } from '@/core/model/cart-rows';
import type { AppState } from '@/core/state/app-state';
import { configured, themed } from '@/core/theme';
import { UpsellStrip } from '@/features/promotions/upsells/upsell-strip';
import { haptic } from '@/ui/haptic';
import { space } from '@/ui/look';
import { useNewest } from '@/ui/newest';
import { QuickAdd } from './quick-add';
import { type Row, type RowSteps, SummaryRow } from './row';
import { rowText } from './row-text';

/** The step, deaf for so many milliseconds after each call. */
function deafAfter(milliseconds: number, step: (position: number) => void) {
  // Minus infinity lets the first call through. Ignored calls don't move `last`: with 400
  // milliseconds, of calls at 0, 300 and 450 the first and third run.
  let last = -Infinity;
  return (position: number) => {
    if (Date.now() - last < milliseconds) return;
    last = Date.now();
    step(position);
  };
}

/** The second tap of a double tap would hit the row that has moved up. */
const doubleTap = 400;

/** The cart, a row for each kind of line. */
export function OrderSummary({ cart, context }: { cart: readonly CartLine[]; context: OrderContext }) {
  const restrictions = useSelector((state: AppState) => state.categoryRestrictions);
  const lines = groupCart(cart);
  // `rows` runs parallel to `lines`, so one position names both a line and its row. Discounts by
  // percentage or dollar amount can't be modified.
  const rows = lines.map(
    (line, position): Row => ({
      ...rowText(line, cart, context.site.id),
      position,
      image: 'image' in line[0] ? line[0].image : undefined,
      isDeal: !isItemLine(line),
      canModify: !/(percentage|dollar)_discount/i.test(dealOf(line)?.type ?? ''),
      hours: restrictionOfLine(line, restrictions)?.restrictedMessage,
    }),
  );

  const newest = useNewest({ lines, rows });
  // The initialiser runs once. Steps made in each render would forget their last call, and a
  // double tap would get through. `discard` removes like `remove`, but without haptics or a
  // report.
  const [steps] = useState(
    (): RowSteps => ({
      open: deafAfter(1000, (row) => {
        Keyboard.dismiss();
        void openRow({ line: newest.current.lines[row], row });
      }),
      remove: deafAfter(doubleTap, (row) => {
        // Taken before the removal, since the report afterwards needs the line that went and its
        // total.
        const { lines, rows } = newest.current;
        removeRow(lines[row]);
        haptic('impactLight');
        reportRemoved(lines[row], rows[row].total);
      }),
      discard: deafAfter(doubleTap, (row) => removeRow(newest.current.lines[row])),
    }),
  );

  const quickAdd = useSelector(quickAddProduct);
  // False for each line when there is no quick-add product, so nothing is held back then.
  const isOnChip = (line: CartLine) => quickAdd !== undefined && isLineOf(quickAdd)(line);
  // Filtered only after positions are given: if the line at 1 drops out, the next row keeps
  // position 2 and its steps still reach `lines[2]`.
  const shown = rows.filter(({ position }) => !isFreeDeliveryLine(lines[position]) && !isOnChip(lines[position]));
  // A value other than 'top' or 'bottom' shows no strip at all.
  const upsellLocation = configured<string>('checkout,upsell_location', 'bottom');
  const upsell = (
    <View style={styles.edgeToEdge}>
      <UpsellStrip />
    </View>
  );
  return (
    <>
      {upsellLocation === 'top' && upsell}
      <View role="list" aria-label="Your order" style={themed('checkout,order_summary_container')}>
        {shown.map((row) => (
          <SummaryRow key={row.position} row={row} steps={steps} />
        ))}
      </View>
      {quickAdd && <QuickAdd product={quickAdd} isInCart={cart.some(isOnChip)} />}
      {upsellLocation === 'bottom' && upsell}
    </>
  );
}

const styles = StyleSheet.create({ edgeToEdge: { marginHorizontal: -space.large } });
