/*
 * Fits the shared amount sheet to loyalty points and to credit. Each modal takes the applied
 * amount from the bill, gets the limit from the bill and the user, and answers the sheet's Apply
 * with its own `apply`. Points below the site's minimum are refused, which keeps the sheet open;
 * credit is accepted as the sheet hands it over.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Figures } from '@/core/checkout/checkout-session';
import { mostCredit, mostPoints } from '@/core/checkout/money/spending-limits';
import { readAmount } from '@/core/model/money';
import { pointsSchemeOf } from '@/core/model/site';
import { isExactlyTrue } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { haptic } from '@/ui/haptic';
import { space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { AmountSheet, type Unit } from './amount-sheet';
import { readCredit, readPoints } from './amounts';

type Props = Figures & { onApply: (amount: number) => void; onClosed: () => void };

const points: Unit = {
  name: 'points',
  step: 100,
  write: String,
  read: readPoints,
  inputMode: 'numeric',
  onStep: () => haptic('impactLight'),
};

export function LoyaltyPointsModal({ context, bill, onApply, onClosed }: Props) {
  // The minimum can come as text, such as '500'. Its line is drawn only when it is above 0.
  const least = readAmount(pointsSchemeOf(context.site)?.minimum);
  // Counts refusals instead of holding a flag: as the key of the Motion, each new number mounts it
  // again and replays the pulse.
  const [refusals, setRefusals] = useState(0);
  useEffect(() => {
    // The warning look lasts a second. A refusal within that second changes the count, so the
    // cleanup drops the old timer and a full second starts again.
    const timer = refusals > 0 ? setTimeout(() => setRefusals(0), 1000) : undefined;
    return () => clearTimeout(timer);
  }, [refusals]);

  const apply = (chosen: number) => {
    // Zero passes whatever the minimum, as it means spending none. With a minimum of 500, 500 is
    // taken and 300 refused.
    const isEnough = chosen === 0 || chosen >= least;
    haptic(isEnough ? 'notificationSuccess' : 'notificationError');
    if (isEnough) onApply(chosen);
    else if (isExactlyTrue('haptic_feedback_enabled')) setRefusals(refusals + 1);
    return isEnough;
  };
  return (
    <AmountSheet
      title="Loyalty Points"
      unit={points}
      applied={bill.points}
      most={mostPoints(bill, context.user)}
      onApply={apply}
      onClosed={onClosed}
    >
      {least > 0 && (
        <Motion key={refusals} movement="pulse" playing={refusals > 0}>
          <Text role={refusals > 0 ? 'alert' : undefined} style={[styles.least, refusals > 0 && styles.missed]}>
            {`A minimum of ${least} points is required.`}
          </Text>
        </Motion>
      )}
    </AmountSheet>
  );
}

/**
 * Steps go to whole units while typing may give cents: 12.35 steps down to 12, and '3,5' reads as
 * 3.5.
 */
const credit: Unit = { name: 'credits', step: 1, write: priceText, read: readCredit, inputMode: 'decimal' };

export function CreditsModal({ context, bill, onApply, onClosed }: Props) {
  const apply = (chosen: number) => {
    onApply(chosen);
    return true;
  };
  return (
    <AmountSheet
      title="Credits"
      unit={credit}
      applied={bill.credit}
      most={mostCredit(bill, context.user)}
      onApply={apply}
      onClosed={onClosed}
    />
  );
}

const styles = StyleSheet.create({
  least: { ...type.detail, marginTop: space.tiny, textAlign: 'center', color: '#707E98' },
  missed: { color: '#E62929' },
});
