/*
 * Shows an upsell's tiles in a sheet and closes that sheet when nothing is left to offer or the
 * offer has been taken.
 */
import { useEffect, useRef } from 'react';
import { plainText } from '@/core/model/character-references';
import type { SceneProps } from '@/core/navigation/scenes';
import { upsellCandidates } from '@/core/upsells/candidates';
import { isTaken } from '@/core/upsells/next-upsell';
import { usePromotionContext } from '@/features/promotions/promotion-context';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { OfferBody, offerThemes } from './offer-body';
import { TileGrid, tilesOf } from './tiles';

/** The sheet that offers products with the dish just added. It closes once one of them is in the cart. */
export function UpsellModal({ upsell, close }: SceneProps<'upsell'>) {
  const sheet = useRef<SheetHandle>(null);
  const context = usePromotionContext();
  // The cart as first rendered, compared by reference. Without it, an upsell that already counts
  // as taken on opening would close at once.
  const firstCart = useRef(context.orderItems).current;
  const tiles = tilesOf(upsellCandidates(upsell, context), context.selectedStore, upsell.id);
  const isOver = tiles.length === 0 || (context.orderItems !== firstCart && isTaken(upsell, context));

  // Also runs after the first render, so an offer without tiles closes straight away. `onClosed`
  // then leaves the scene.
  useEffect(() => {
    if (isOver) sheet.current?.close();
  }, [isOver]);

  return (
    <Sheet ref={sheet} label={plainText(upsell.name)} onClosed={close} avoidKeyboard={false} themes={offerThemes}>
      <OfferBody kind="upsell" heading={upsell}>
        <TileGrid tiles={tiles} />
      </OfferBody>
    </Sheet>
  );
}
