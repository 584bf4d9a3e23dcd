import type { SceneProps } from '@/core/navigation/scenes';
import { MessageModal } from '@/ui/sheet';

/** Tells why dishes have left the cart: their order was placed, perhaps after its customer had gone back to the menu. */
export const PartlyPlaced = ({ close }: SceneProps<'kioskPartlyPlaced'>) => (
  <MessageModal
    title="Your order was placed"
    body="What you paid for is on its way. What you added since is still in your cart, and hasn't been paid for."
    onClose={() => close()}
  />
);
