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
    // Whoever took one combo may want another.
    shown.current = { ...shown.current, [upsell.id]: 0 };
  }
}

/** Offers what goes with a dish, once the cart has grown and nothing lies over the menu. It draws nothing itself. */
export function Upsells({ isMenuShown }: { isMenuShown: boolean }) {
  const cart = useSelector((state: AppState) => state.orderItems);
  const isEnabled = useSelector((state: AppState) => state.upsellEnabled);
  const mayOffer = useInView() && isMenuShown && isEnabled;
  const linesSeen = useRef(cart.length);
  const shown = useRef<Shown>({});

  useEffect(() => {
    // What is taken from an offer leads to no further one.
    const hasGrown = cart.length > linesSeen.current && !navigation.isOpen('combo') && !navigation.isOpen('upsell');
    if (hasGrown && !mayOffer) return;
    linesSeen.current = cart.length;
    const added = cart.at(-1);
    if (hasGrown && added && isItemLine(added)) void offerAfter(added, shown);
  }, [cart, mayOffer]);

  return null;
}
