import { type Ref, useEffect, useImperativeHandle, useState, useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';
import type { LiveOrder } from '@/core/checkout/order-steps';
import { isPlacing, placing } from '@/core/checkout/placing/attempt';
import { payAtKiosk } from '@/core/checkout/placing/pay-at-kiosk';
import { inactivityTimes } from '@/core/kiosk/inactivity';
import { abortPaymentTime, intentFor } from '@/core/payments/reader-payment';
import { configured } from '@/core/theme';
import { NameSheet } from '@/features/kiosk/name-sheet';
import { IdleTimes } from '@/ui/idle-times';
import { ProcessPayment } from './process-payment';

export type KioskPaymentHandle = { proceedToPayment(): void };

type Props = { ref: Ref<KioskPaymentHandle>; order: LiveOrder; total: number };

/** Milliseconds that the total must stay the same before a payment intent is requested ahead of "Pay now". */
const settled = 500;

/** The kiosk's additions to checkout: the sheet for a missing name, the card reader's sheet, and the idle timeout. */
export function KioskPayment({ ref, order, total }: Props) {
  const attempt = useSyncExternalStore(placing.subscribe, placing.get);
  const [showNameErrorModal, askForName] = useState(false);
  const [wasAtReader, setWasAtReader] = useState(false);
  if (attempt.reader && !wasAtReader) setWasAtReader(true);

  useEffect(() => {
    if (total <= 0) return;
    const timer = setTimeout(() => isPlacing() || intentFor(total), settled);
    return () => clearTimeout(timer);
  }, [total]);

  const proceedToPayment = () => {
    Keyboard.dismiss();
    if (order.get().kiosk.nameForOrder) void payAtKiosk(order);
    else askForName(true);
  };
  useImperativeHandle(ref, () => ({ proceedToPayment }));

  const times = inactivityTimes('checkout');
  if (attempt.reader) times.inactivityTimer = abortPaymentTime();
  else if (wasAtReader) times.inactivityTimer = configured('checkout,inactivity_timer', 0) || 20_000;

  return (
    <>
      <IdleTimes {...times} />
      {showNameErrorModal && (
        <NameSheet
          title="Name Required"
          text="Please enter your name before proceeding."
          placeholder="Name..."
          button="Pay Now"
          onSave={(nameForOrder) => {
            askForName(false);
            order.set({ kiosk: { ...order.get().kiosk, nameForOrder } });
            proceedToPayment();
          }}
          onClosed={() => askForName(false)}
        />
      )}
      {attempt.reader && <ProcessPayment at={attempt.at} reader={attempt.reader} total={total} />}
    </>
  );
}
