/*
 * Turns the state of a reorder into at most one sheet: a stopped reorder shows its message, one
 * that is asking shows the title, total and warnings to confirm, and any other state shows
 * nothing.
 */
import { pickupTitle } from '@/core/reorder/order-texts';
import type { Reorder } from '@/core/reorder/quick-reorder';
import { priceText } from '@/core/theme/price-text';
import { MessageModal } from '@/ui/sheet';

type Props = { reorder: Reorder; onConfirm: () => void; onDismiss: () => void };

/** The question before a reorder is paid, or why it has stopped. */
export function ReorderSheets({ reorder, onConfirm, onDismiss }: Props) {
  // The key makes React mount a new sheet when a question turns into a stop, rather than change
  // the words of the open one.
  if (reorder.at === 'stopped') return <MessageModal key="stopped" {...reorder.message} onClose={onDismiss} />;
  if (reorder.at !== 'asking') return null;
  const { bill, warnings } = reorder.draft;
  return (
    <MessageModal
      title="Confirm your order"
      body={[`${pickupTitle(reorder.entry)} \n Total: ${priceText(bill.total)}`, ...warnings].join('\n\n')}
      primaryButtonText="Confirm and Pay"
      onConfirmAction={onConfirm}
      onClose={onDismiss}
    />
  );
}
