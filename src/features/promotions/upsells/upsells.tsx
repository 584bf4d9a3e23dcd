import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { type CartLine, isItemLine } from '@/core/model/cart';
import { navigation } from '@/core/navigation';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { showable, upsellCandidates } from '@/core/upsells/candidates';
import { nextUpsell, type Shown } from '@/core/upsells/next-upsell';
import { useInView } from '@/ui/in-view';

async function offerAfter(added: CartLine, shown: { current: Shown }) {
  const context = store.getState();
  const next = nextUpsell({ at: 'after_add', added }, context, shown.current);
  shown.current = next.shown;
  if (!next.offer) return;
  const { upsell, promotion } = next.offer;
  if (!promotion) {
    if (showable(upsellCandidates(upsell, context)).length > 0) navigation.open('upsell', { upsell });
  } else if ((await navigation.ask('combo', { promotion, upsell })) === 'applied') {
    // A customer who took a combo may be offered it again: its count of showings starts anew.
    shown.current = { ...shown.current, [upsell.id]: 0 };
  }
}

/** Opens an upsell's sheet after a dish was added, as soon as nothing covers the menu. Renders nothing itself. */
export function Upsells({ isMenuShown }: { isMenuShown: boolean }) {
  const cart = useSelector((state: AppState) => state.orderItems);
  const isEnabled = useSelector((state: AppState) => state.upsellEnabled);
  const mayOffer = useInView() && isMenuShown && isEnabled;
  const linesSeen = useRef(cart.length);
  const shown = useRef<Shown>({});

  useEffect(() => {
    // A dish that was added from an upsell leads to no further upsell.
    const hasGrown = cart.length > linesSeen.current && !navigation.isOpen('combo') && !navigation.isOpen('upsell');
    if (hasGrown && !mayOffer) return;
    linesSeen.current = cart.length;
    const added = cart.at(-1);
    if (hasGrown && added && isItemLine(added)) void offerAfter(added, shown);
  }, [cart, mayOffer]);

  return null;
}
