import { Sheet } from '@/ui/sheet';

/** Checkout is its only way out. */
export const ReorderCompleteModal = ({ openCheckout }: { openCheckout: () => void }) => (
  <Sheet centered cancelable={false} maxHeight={0.6}>
    <Sheet.Title>Products added</Sheet.Title>
    <Sheet.Body>Your products have been added to your cart</Sheet.Body>
    <Sheet.Action parent="signup_modal" title="Continue to checkout" onPress={openCheckout} />
  </Sheet>
);
