import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { leaveKiosk } from '@/core/kiosk/session';
import type { SceneParams } from '@/core/navigation/scenes';
import { clearOrderItems, updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { configured, isTruthy, themed } from '@/core/theme';
import { SentryLoggingService } from '@/platform/logging';
import { WebView } from '@/platform/web-view';
import { OnBack } from '@/ui/back';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { headline, middle, wayOut } from './look';

type Props = SceneParams<'kioskOrderConfirmation'>;

const returnTime = 15_000;

function goToHome() {
  try {
    leaveKiosk();
  } catch (cause) {
    SentryLoggingService.captureException(cause, { message: 'Error in KioskOrderConfirmation' });
  }
}

/** Confirms a kiosk's order, and returns to the kiosk's home after 15 seconds. */
export function KioskOrderConfirmation(props: Props) {
  useEffect(() => {
    store.dispatch(updateKioskData({ nameForOrder: '' }));
    store.dispatch(clearOrderItems());
    const timer = setTimeout(goToHome, returnTime);
    return () => clearTimeout(timer);
  }, []);

  const text = themed('order_confirmed,content,text', headline);
  return (
    <View style={themed(['order_confirmed_container', 'container_bg'], styles.screen)}>
      <OnBack leave={() => false} />
      <Icon name="check-circle" weight="light" style={themed('order_confirmed,image,icon', styles.icon)} />
      <Text role="heading" style={text}>
        Thank you for your order!
      </Text>
      <Text style={text}>We'll call out your name when your order is ready.</Text>
      {isTruthy('show_tally') && <Survey {...props} />}
      <Touchable onPress={goToHome} style={styles.back}>
        <Text style={themed('checkout,view_menu_text', type.title)}>Return to home</Text>
      </Touchable>
    </View>
  );
}

/** A script for the survey's page: hides the form service's header and sets the brand's background. */
const dressForm = (ground: string) => `setTimeout(() => {
  for (const toggle of document.querySelectorAll('.gofHpv')) toggle.style.display = 'none';
  for (const page of document.querySelectorAll('.tally-app')) page.style.backgroundColor = ${JSON.stringify(ground)};
}, 100); true;`;

function Survey({ storeName, customerName, email }: Props) {
  const ground = configured('secondary_color_bg', 'transparent');
  const [site, name, address] = [storeName, customerName, email].map(encodeURIComponent);
  const uri = `${configured('tally_form_url', '')}?store=${site}&name=${name}&email=${address}`;
  return (
    <View style={[styles.survey, { backgroundColor: ground }]}>
      <WebView uri={uri} label="Survey" script={dressForm(ground)} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { ...middle, backgroundColor: colours.ground },
  icon: { fontSize: 120, color: colours.success },
  survey: { width: '100%', height: 600, flexShrink: 1, borderRadius: radius.sheet, overflow: 'hidden' },
  back: { ...wayOut, marginTop: space.huge },
});
