import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { cancelPayment, type Placing } from '@/core/checkout/placing/attempt';
import { configured, themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { headline, middle, wayOut } from '@/features/kiosk/look';
import { ProgressBar } from '@/features/kiosk/progress-bar';
import { ReaderMessage } from '@/features/kiosk/reader-message';
import { Icon } from '@/ui/icon';
import { colours, column, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { AlertModal, ModalContainer } from '@/ui/sheet';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** Shows the progress of the payment at the card reader, then of placing the order. */
export function ProcessPayment({ at, reader, total }: Pick<Placing, 'at' | 'reader'> & { total: number }) {
  const [asksToCancel, askToCancel] = useState(false);
  const isWaiting = at === 'paying' && reader !== 'authorising';
  const text = themed('process_payment,content,text', headline);
  return (
    <>
      <ModalContainer hideCloseIcon label="Payment">
        <View style={themed(['process_payment_container', 'container_bg'], middle)}>
          <Text style={text}>Tap your card or phone below</Text>
          <Text style={text}>{priceText(total)}</Text>
          <View style={styles.card}>
            {isWaiting && (
              <Motion movement="pulse" duration={1600} loop aria-hidden style={styles.invitation}>
                <Icon name="credit-card" size={88} weight="light" />
                <Icon name="chevron-down" size={32} />
              </Motion>
            )}
          </View>
          <View aria-live="polite" style={styles.status}>
            {isWaiting ? (
              <Touchable
                onPress={() => askToCancel(true)}
                style={themed('process_payment,cancel_button,container', wayOut)}
              >
                <Text style={themed('process_payment,cancel_button,text', type.title)}>Cancel Payment</Text>
              </Touchable>
            ) : at === 'paying' ? (
              <>
                <Text style={text}>Authorising</Text>
                <Spinner size={56} color={colours.inkSoft} />
              </>
            ) : (
              <>
                <Text style={text}>Placing Order</Text>
                <OrderProgress />
              </>
            )}
          </View>
        </View>
      </ModalContainer>
      {reader === 'connecting' && <ReaderMessage isAwaited />}
      {asksToCancel && isWaiting && (
        <AlertModal
          halfWidth
          title="Cancel Payment?"
          body="Are you sure you want to cancel payment?"
          primaryButtonText="Yes"
          // Cancel at once: a card tapped while the question fades out would be charged.
          dismissOnMainAction={false}
          onConfirmAction={cancelPayment}
          showCancelButton
          cancelButtonText="No"
          onClose={() => askToCancel(false)}
        />
      )}
    </>
  );
}

/** The backend reports no progress, so the bar grows at random to show that the kiosk is working. */
function OrderProgress() {
  const [progress, setProgress] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setProgress((before) => Math.min(1, before + Math.random())), 1000);
    return () => clearInterval(timer);
  }, []);
  const color = configured('checkout,progress_bar_color', '#F80000');
  return <ProgressBar label="Placing Order" progress={progress} color={color} />;
}

const styles = StyleSheet.create({
  card: { width: 120, height: 120 },
  invitation: { alignItems: 'center' },
  // The same height in each state, so that nothing jumps.
  status: { ...column, height: 160, alignItems: 'center', justifyContent: 'center', gap: space.wide },
});
