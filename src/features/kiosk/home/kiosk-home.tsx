import React from 'react';
import { StyleSheet, View } from 'react-native';
import { api } from '@/core/backend';
import { refreshSites } from '@/core/catalogue/site';
import { sendOwedOrders } from '@/core/checkout/placing/owed-orders';
import { keepReader, reader } from '@/core/kiosk/card-reader';
import { followHours, isPaused, kioskIsOpen } from '@/core/kiosk/hours';
import { connectPaymentTerminal } from '@/core/kiosk/registration';
import { scheduleRestart } from '@/core/kiosk/restart';
import { isKioskInUse } from '@/core/kiosk/session';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type HomeElement, siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { refreshPromotions } from '@/core/session/promotions';
import { setAppLastOpened, updateKioskData } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { themeImage } from '@/core/theme';
import { renderElements } from '@/features/home/dynamic-home/render-element';
import { ReaderMessage } from '@/features/kiosk/reader-message';
import { SentryLoggingService } from '@/platform/logging';
import { OnBack } from '@/ui/back';
import { space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { initSessionRecording, resumeRecording, tagReports } from './recording';

const connector = connect(({ kioskMode, sites, selectedStore }: AppState) => ({
  elements: kioskMode.home_screen,
  site: siteById(sites, selectedStore),
}));

type Props = ConnectedProps<typeof connector>;

const pausedTitle = 'Sorry, we can’t take orders right now';
const closedTitle = 'Sorry, we’re closed';

/**
 * What a kiosk shows between customers. It stays mounted under their order, where it keeps the card reader connected,
 * follows the opening hours, and places orders that were paid for but not yet accepted.
 */
class HomeScreen extends React.Component<Props> {
  private life = new Lifetime();
  private isStarting = false;
  private isRegistering = false;

  componentDidMount() {
    const { life } = this;
    void initSessionRecording();
    tagReports();
    life.add(kioskIsOpen.subscribe(() => this.forceUpdate()));
    followHours(life);
    life.add(scheduleRestart());
    void refreshPromotions();
    void refreshSites();
    void this.fetchElements();
    life.add(keepReader());
    life.add(reader.subscribe(this.registerReader));
    void this.registerReader();
    void sendOwedOrders();
    life.every(60_000, () => {
      void sendOwedOrders();
      void this.registerReader();
      // Staff change the hours, pause orders or add a surcharge while nobody is here.
      if (!isKioskInUse()) void refreshSites();
      // The home is blank without them, and no order can be started.
      if (!this.props.elements) void this.fetchElements();
    });
  }

  componentDidUpdate({ site }: Props) {
    if (site !== this.props.site) tagReports();
  }

  componentWillUnmount() {
    this.life.end();
  }

  private async fetchElements() {
    const { kiosk_id = '', site_id = null } = store.getState().kioskMode;
    const reply = await api.getDynamicHomeForKiosk({ kioskId: kiosk_id, siteId: site_id });
    if (this.life.ended || !reply || reply === 'REQUEST_FAILED' || !Array.isArray(reply.sites)) return;
    store.dispatch(updateKioskData({ home_screen: reply.sites[0]?.home_screen }));
  }

  /** Retries the registration of the reader with the backend, in case it failed when the reader was paired. */
  private registerReader = async () => {
    const { connected } = reader.get();
    if (!connected || this.isRegistering || store.getState().kioskMode.terminal_id) return;
    this.isRegistering = true;
    await connectPaymentTerminal(connected);
    this.isRegistering = false;
  };

  private onStartOrder = () => {
    if (!kioskIsOpen.get() || isPaused(this.props.site) || this.isStarting) return;
    this.isStarting = true;
    this.life.after(1000, () => {
      this.isStarting = false;
    });
    resumeRecording().catch(SentryLoggingService.captureException);
    // The home may have stood here for hours, and a glance at the tablet's own settings would start the app again.
    store.dispatch(setAppLastOpened(new Date()));
    navigation.open('productTypes');
  };

  private onPressElement = ({ children }: HomeElement) => Array.isArray(children) && this.onStartOrder();

  render() {
    const { elements, site } = this.props;
    const isOpen = kioskIsOpen.get();
    const paused = isOpen && isPaused(site);
    const closedPicture = themeImage('store_closed');
    return (
      <>
        <OnBack leave={() => false} />
        {Array.isArray(elements) && elements.length > 0 && (
          <>
            <Touchable
              role="link"
              label={paused ? pausedTitle : isOpen ? 'Start an order' : 'Store closed'}
              disabled={!isOpen || paused}
              activeOpacity={1}
              onPress={this.onStartOrder}
              style={styles.whole}
            >
              {paused || (!isOpen && !closedPicture) ? (
                <View style={styles.notice}>
                  <Text style={styles.noticeTitle}>{paused ? pausedTitle : closedTitle}</Text>
                  <Text style={styles.noticeText}>Please check back soon.</Text>
                </View>
              ) : isOpen ? (
                renderElements(elements, this.onPressElement)
              ) : (
                <Picture source={closedPicture} style={styles.centred} />
              )}
            </Touchable>
            <ReaderMessage />
          </>
        )}
      </>
    );
  }
}

export const KioskHome = connector(HomeScreen);

const styles = StyleSheet.create({
  whole: { flex: 1, width: '100%' },
  centred: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.large, padding: space.huge },
  noticeTitle: { ...type.display, fontSize: 44, lineHeight: 54, textAlign: 'center' },
  noticeText: { ...type.title, textAlign: 'center' },
});
