import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Promotion, pointsPriceAt } from '@/core/model/promotion';
import { type Reason, reasonsAgainstApplying } from '@/core/offers/reasons-against';
import type { Picks } from '@/core/promotions/deal-match';
import { comboPrice } from '@/core/promotions/deal-surcharges';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { themed } from '@/core/theme';
import { Button } from '@/ui/button';
import { buttonRoom, column, space, type } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { missingText, reasonTitles, rulesText } from './texts';

// Parts that the deal sheet and the combo sheet share.

export function RulesLine({ promotion }: { promotion: Promotion }) {
  const text = rulesText(promotion);
  return (
    text && (
      <View style={themed(['product_modal,loyalty,container', 'upsell_modal,rules,container'], styles.rules)}>
        <Text style={themed(['product_modal,loyalty,text', 'upsell_modal,rules,text'], styles.rulesText)}>{text}</Text>
      </View>
    )
  );
}

export const Foot = ({ children }: { children: ReactNode }) => (
  <View style={themed('product_modal,button,container', styles.foot)}>
    <View style={styles.footContent}>{children}</View>
  </View>
);

type ApplyProps = {
  promotion: Promotion;
  context: PromotionContext;
  picks?: Picks;
  loading?: boolean;
  onPress: () => void;
};

/** The button that applies a promotion. When it can't, its title says why, and a line above names what is missing. */
export function ApplyButton({ promotion, context, picks, loading, onPress }: ApplyProps) {
  const against = reasonsAgainstApplying(promotion, context, picks);
  const passable: Reason[] = context.user ? ['verification'] : ['sign-in', 'product-taken'];
  const missing = against.includes('requirements') && missingText(promotion, context, picks);
  // The line above says it already.
  const reason = against[0] === 'requirements' && missing ? undefined : against[0];
  return (
    <>
      {missing ? (
        <Text numberOfLines={3} style={[styles.missing, { color: sheetInk() }]}>
          {missing}
        </Text>
      ) : null}
      <Button
        parent="product_modal"
        title={reason ? reasonTitles[reason] : promotion.button_text || 'Apply Promotion'}
        disabled={against.some((reason) => !passable.includes(reason))}
        cost={
          promotion.type === 'combo' && !reason
            ? comboPrice(promotion, context.orderItems, context.selectedStore, picks)
            : undefined
        }
        // Claiming credit spends the points at once, so they are shown here; for a product the item editor shows them.
        points={
          promotion.type === 'credit' && against.length === 0
            ? pointsPriceAt(promotion, context.selectedStore)
            : undefined
        }
        loading={loading}
        onPress={onPress}
      />
    </>
  );
}

/** Readable on a dark sheet too. */
const sheetInk = () => StyleSheet.flatten(themed('content_modal,body_text', type.label))?.color;

const styles = StyleSheet.create({
  rules: { paddingHorizontal: 20, paddingBottom: space.medium },
  rulesText: { ...type.caption, fontStyle: 'italic' },
  foot: { paddingTop: space.medium, paddingBottom: space.large + homeBarHeight },
  footContent: { ...column, ...buttonRoom, gap: space.small },
  missing: { ...type.label, paddingHorizontal: space.small, textAlign: 'center' },
});
