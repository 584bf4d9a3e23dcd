import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { removeRow } from '@/core/checkout/row-steps';
import type { DealEntry } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { SceneProps } from '@/core/navigation/scenes';
import { nextStep } from '@/core/offers/next-step';
import { takeStep } from '@/core/offers/take-step';
import { store } from '@/core/state/store';
import { isExactlyTrue } from '@/core/theme';
import { busyTime, FootLink } from '@/features/customise/button-bar';
import { Refusal, Unlocked } from '@/features/promotions/outcome';
import { asItIsNow, usePromotionContext } from '@/features/promotions/promotion-context';
import { routePromotion } from '@/features/promotions/route-promotion';
import { useRedeem } from '@/features/promotions/use-redeem';
import { Button } from '@/ui/button';
import { LightBox } from '@/ui/light-box';
import { PicturedBody } from '@/ui/pictured-body';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { ApplyButton, Foot, RulesLine } from './blocks';

/**
 * The sheet of one promotion, with the button to apply, claim or remove it. It is open while `dealModal` in the store
 * has a deal.
 */
export function DealModal({ selectedDeal, isInCart, close }: SceneProps<'dealModal'>) {
  const sheet = useRef<SheetHandle>(null);
  const [enlarged, setEnlarged] = useState<string | null>(null);
  const context = usePromotionContext();
  const { applyingCode, rewards, refused, apply } = useRedeem();
  const promotion = isInCart ? selectedDeal : asItIsNow(selectedDeal, context);
  const name = 'isLoyalty' in promotion && promotion.isLoyalty === true ? `Free ${promotion.name}` : promotion.name;

  const press = () => {
    const step = nextStep(promotion, 'deal-sheet', store.getState());
    if (step.to === 'claim') {
      void apply({ promotion });
    } else if (step.to === 'sign-in' || step.to === 'verification' || step.to === 'cart') {
      // While the sheet slides away it takes a second tap, which would press "Pay now" beneath it.
      sheet.current?.close(() => {
        close();
        void routePromotion(promotion, 'deal-sheet');
      });
    } else {
      void takeStep(step, 'deal-sheet');
    }
  };

  const leave = () => sheet.current?.close();

  return (
    <>
      <Sheet ref={sheet} label={plainText(name)} onClosed={close} avoidKeyboard={false} themes={themes} styles={styles}>
        <PicturedBody
          family="deal_modal"
          caption="Promotions"
          name={name}
          description={promotion.description}
          image={promotion.image}
          parallax={isExactlyTrue('product,enable_image_parallax')}
          narrow
          onEnlarge={setEnlarged}
        >
          <RulesLine promotion={promotion} />
        </PicturedBody>
        <Foot>
          {refused && <Refusal refused={refused} />}
          {isInCart ? (
            <InCart entry={selectedDeal as DealEntry} onRemoved={leave} />
          ) : rewards ? (
            <>
              <Unlocked rewards={rewards} />
              <Button parent="product_modal" title="Close" onPress={leave} />
            </>
          ) : (
            <ApplyButton promotion={promotion} context={context} loading={applyingCode} onPress={press} />
          )}
        </Foot>
      </Sheet>
      {enlarged && <LightBox image={enlarged} onClose={() => setEnlarged(null)} />}
    </>
  );
}

function InCart({ entry, onRemoved }: { entry: DealEntry; onRemoved: () => void }) {
  const [removingItem, setRemovingItem] = useState(false);
  const remove = () => {
    setRemovingItem(true);
    setTimeout(() => {
      removeRow([entry]);
      onRemoved();
    }, busyTime);
  };
  return (
    <>
      <Button parent="product_modal" title="Apply Changes" disabled />
      <FootLink title="Remove from cart" busy={removingItem} onPress={remove} />
    </>
  );
}

const themes = {
  panel: ['content_modal,content_container_modal', 'product_modal,container', 'promotions_modal,container'],
};

const styles = StyleSheet.create({ panel: { minHeight: 250, justifyContent: 'space-between', overflow: 'hidden' } });
