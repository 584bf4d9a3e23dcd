import React from 'react';
import { StyleSheet, View } from 'react-native';
import { type ConnectedProps, connect } from 'react-redux';
import { Lifetime } from '@/core/lifetime/lifetime';
import { Live } from '@/core/lifetime/live';
import type { SiteAlert } from '@/core/model/company';
import { followActiveOrders } from '@/core/session/active-orders';
import { checkMenuTimeRestrictions } from '@/core/session/category-restrictions';
import { enterOrderSession } from '@/core/session/order-session';
import { refreshSites } from '@/core/session/site';
import { refreshTheme } from '@/core/session/theme';
import { saveMenu, setShowMenu } from '@/core/state/actions';
import { configured, isExactlyTrue } from '@/core/theme';
import { roomAbove } from './heights';
import { KioskWatch } from './kiosk-watch';
import { followSite, loadMenu } from './loading';
import { MenuContent } from './menu-content';
import { MenuSheet } from './menu-sheet';
import { checkoutOpener } from './open-checkout';
import { followOpenedMessage } from './opened-message';
import { rim } from './rim';
import { isUnreadable, shown } from './shown';
import { changeSheets, initialMenuState } from './state';

const connector = connect(shown, { saveMenu, setShowMenu });

export type MenuHostProps = {
  alerts?: SiteAlert[];
  /** Where the push message leads that opened the app, and the JSON text of its targets. */
  route?: string | null;
  props?: string | null;
  /** As a sheet: called once it has closed. */
  onClose?: () => void;
  /** As a tab: whether it is the current one. */
  isActive?: boolean;
  showLastOrderModal?: () => void;
};

type Props = ConnectedProps<typeof connector> & MenuHostProps;

/** The menu: a sheet over the welcome screen, a tab of the home, or a scene of the kiosk. */
class MenuScreen extends React.Component<Props> {
  private life = new Lifetime();
  private live = new Live(initialMenuState, () => this.forceUpdate());
  private openCheckout = checkoutOpener(this.life);
  private followedMessage = false;

  componentDidMount() {
    if (isUnreadable(this.props.rows)) this.props.saveMenu([]);
    void checkMenuTimeRestrictions({ fetchTime: true });
    void this.load({ quiet: true });
    if (this.props.followsOrders) this.life.add(followActiveOrders());
    if (this.props.isActive) this.enter();
  }

  componentDidUpdate(before: Props) {
    const { selectedStore, site, isActive, isOpen } = this.props;
    if (selectedStore !== before.selectedStore) void followSite();
    // Every start of the app brings the sites anew; by then the hours have moved on.
    else if (site !== before.site) void checkMenuTimeRestrictions({ fetchTime: true });
    const isEntered = isActive && !before.isActive;
    if (isEntered) this.enter();
    if (isEntered || (isOpen && !before.isOpen)) this.loadMissing();
  }

  componentWillUnmount() {
    this.life.end();
  }

  private isSheet = () => !this.props.isKiosk && !isExactlyTrue('menu,show_tab_menu');
  private isInView = () => (this.isSheet() ? this.props.isOpen : this.props.isActive !== false);

  private async load(how: { quiet: boolean }) {
    const isNew = await loadMenu({ ...how, inView: this.isInView() });
    const { route, props } = this.props;
    if (!route || this.followedMessage) return;
    this.followedMessage = true;
    followOpenedMessage({ route, props }, this.life, isNew);
  }

  /** Tries again after a first load that failed. */
  private loadMissing() {
    if (this.props.rows.length === 0) void this.load({ quiet: true });
  }

  /** The home has made the menu its current tab. */
  private enter() {
    if (enterOrderSession()) changeSheets(this.live, { orderType: { newOrder: true } });
  }

  private refresh = () => {
    void this.load({ quiet: false });
    void refreshTheme();
    void refreshSites();
  };

  private close = () => this.props.setShowMenu(false);

  render() {
    const { isKiosk, isOpen, isActive, hasHome, alerts = [], onClose, showLastOrderModal } = this.props;
    const isSheet = this.isSheet();
    const content = (
      <MenuContent
        shown={this.props}
        live={this.live}
        alerts={alerts}
        inView={this.isInView()}
        showsPunchCards={isActive || !hasHome}
        openCheckout={this.openCheckout}
        refresh={this.refresh}
        close={isSheet ? this.close : undefined}
        showLastOrder={showLastOrderModal}
      />
    );
    if (isSheet) {
      return (
        <MenuSheet open={isOpen} close={this.close} onClosed={onClose}>
          {content}
        </MenuSheet>
      );
    }
    const page = <View style={[styles.page, rim()]}>{content}</View>;
    return isKiosk ? (
      <KioskWatch
        scene="productTypes"
        inactivityTimer={configured('menu,inactivity_timer', 0) || 120_000}
        forceTimeOutTimer={configured('menu,force_timeout_timer', 0) || 60_000}
      >
        {page}
      </KioskWatch>
    ) : (
      page
    );
  }
}

export const ProductTypes = connector(MenuScreen);

const styles = StyleSheet.create({ page: { flex: 1, paddingTop: roomAbove(false) } });
