/*
 * Drives both spending modals through the rendered sheet and checks what reaches `onApply`. Each
 * case opens a modal for an order costing 30, plays its steps in turn and presses Apply. An
 * expected undefined means that the callback was never called.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { priceOrder } from '@/core/checkout/money/bill';
import { costing, sampleOrder, shop } from '@/core/fixtures/shop';
import { CreditsModal, LoyaltyPointsModal } from './spending-sheets';

async function open(Modal: typeof CreditsModal) {
  // Both proposals end up a little below the balance: 640 of 645 points, and 12.35 of 12.37
  // credit.
  const context = shop({
    user: { id: 1, loyalty_points: 645, credit: 12.37 },
    site: { loyalty: [{ id: 1, type: 'points', minimum: '500' }] },
  });
  const onApply = jest.fn();
  render(
    <Modal
      context={context}
      bill={priceOrder([costing(30)], context, sampleOrder().spend)}
      onApply={onApply}
      onClosed={() => {}}
    />,
  );
  await screen.findByText('Apply', {}, { timeout: 20_000 });
  return onApply;
}

/** Presses what is named, types what stands behind a colon, or leaves the field. */
function go(step: string) {
  if (step === 'leave') fireEvent.blur(screen.getByRole('textbox'));
  else if (step.startsWith(':')) {
    // The text field exists only after the amount is pressed.
    fireEvent.click(screen.getByLabelText(/type another amount/));
    fireEvent.change(screen.getByRole('textbox'), { target: { value: step.slice(1) } });
  } else fireEvent.click(screen.getByLabelText(new RegExp(`^${step}`)));
}

// Down twice from 640 gives 600, then 500, and up from 600 is capped at 640. Credit of 12.35 steps
// to 12, then 11. Typing 300 fails the minimum of 500, yet 0 passes.
test.each([
  ['points', '', 640],
  ['points', 'Decrease Decrease', 500],
  ['points', 'Decrease Increase', 640],
  ['points', ':900', undefined],
  ['points', ':900 leave', 640],
  ['points', ':300', undefined],
  ['points', ':0', 0],
  ['credit', '', 12.35],
  ['credit', 'Decrease Decrease', 11],
  ['credit', ':3,5', 3.5],
  ['credit', ':1.239', 1.24],
  ['credit', ':.', undefined],
  ['credit', ':abc leave', 12.35],
])('%s after "%s" applies %s', async (what, steps, applied) => {
  const onApply = await open(what === 'points' ? LoyaltyPointsModal : CreditsModal);
  [...steps.split(' ').filter(Boolean), 'Apply'].forEach(go);
  expect(onApply.mock.calls[0]?.[0]).toBe(applied);
});
