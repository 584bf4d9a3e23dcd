import React from 'react';
import { StyleSheet, View } from 'react-native';
import { checkMenuTimeRestrictions } from '@/core/catalogue/category-restrictions';
import { refreshMenu } from '@/core/catalogue/menu';
import { refreshSites } from '@/core/catalogue/site';
import { followActiveOrders } from '@/core/following/active-orders';
import { inactivityTimes } from '@/core/kiosk/inactivity';
import { Lifetime } from '@/core/lifetime/lifetime';
import { withLoader } from '@/core/navigation/loader';
import type { SceneProps } from '@/core/navigation/scenes';
import { enterOrderSession, followAdditions } from '@/core/setup/order-session';
import { saveMenu, setShowMenu } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { isExactlyTrue } from '@/core/theme';
import { refreshTheme } from '@/core/theme/refresh';
import { OnBack } from '@/ui/back';
import { IdleTimes } from '@/ui/idle-times';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { roomAbove } from './heights';
import { MenuContent } from './menu-content';
import { MenuSheet } from './menu-sheet';
import { checkoutOpener } from './open-checkout';
import { rim } from './rim';
import { isUnreadable, shown } from './shown';
import { openOrderSetup } from './ways-on';

const connector = connect(shown, { saveMenu, setShowMenu });

export type MenuHostProps = {
  /** As a tab: whether it is the current one. */
  isActive?: boolean;
};

type Props = ConnectedProps<typeof connector> & MenuHostProps & Partial<SceneProps<'productTypes'>>;

/** The menu: a sheet over the welcome screen, a tab of the home, or a scene of the kiosk. */
class MenuScreen extends React.Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false };
  private life = new Lifetime();
  private openCheckout = checkoutOpener(this.life);

  componentDidMount() {
    if (isUnreadable(this.props.rows)) this.props.saveMenu([]);
    void checkMenuTimeRestrictions({ fetchTime: true });
    void this.load({ quiet: true });
    this.life.add(followAdditions());
    if (this.props.followsOrders) this.life.add(followActiveOrders());
    if (this.props.isActive) this.enter();
  }

  componentDidUpdate(before: Props) {
    const { site, isActive, isOpen, rows } = this.props;
    if (isUnreadable(rows)) {
      this.props.saveMenu([]);
      this.setState({ hasFailed: true });
    }
    // Every start of the app brings the sites anew; by then the hours have moved on.
    if (site !== before.site) void checkMenuTimeRestrictions({ fetchTime: true });
    const isEntered = isActive && !before.isActive;
    if (isEntered) this.enter();
    if (isEntered || (isOpen && !before.isOpen)) this.loadMissing();
  }

  componentWillUnmount() {
    this.life.end();
  }

  private isSheet = () => !this.props.isKiosk && !isExactlyTrue('menu,show_tab_menu');
  private isInView = () => (this.isSheet() ? this.props.isOpen : this.props.isActive !== false);

  /** Brings the menu up to date. The app is covered only where the customer waits for it. */
  private async load({ quiet }: { quiet: boolean }) {
    const covers = !quiet || (this.isInView() && store.getState().menu.length === 0);
    await (covers ? withLoader(refreshMenu) : refreshMenu());
    if (!this.life.ended) this.setState({ hasFailed: store.getState().menu.length === 0 });
  }

  /** Tries again after a first load that failed. */
  private loadMissing = () => {
    if (this.props.rows.length === 0) void this.load({ quiet: true });
  };

  /** The home has made the menu its current tab. */
  private enter() {
    if (enterOrderSession()) void openOrderSetup({ newOrder: true });
  }

  private refresh = () => {
    void this.load({ quiet: false });
    void refreshTheme();
    void refreshSites();
  };

  private close = () => this.props.setShowMenu(false);

  render() {
    const { isKiosk, isOpen } = this.props;
    const isSheet = this.isSheet();
    const content = (
      <MenuContent
        shown={this.props}
        inView={this.isInView()}
        openCheckout={this.openCheckout}
        refresh={this.refresh}
        retry={this.state.hasFailed ? this.loadMissing : undefined}
        close={isSheet ? this.close : undefined}
      />
    );
    if (isSheet) {
      return (
        <MenuSheet open={isOpen} close={this.close}>
          {content}
        </MenuSheet>
      );
    }
    return (
      <View style={[styles.page, rim()]}>
        {content}
        <IdleTimes {...inactivityTimes('menu')} />
        {/* A kiosk's customer leaves the menu only with their order, or by giving it up. */}
        {isKiosk && <OnBack leave={() => false} />}
      </View>
    );
  }
}

export const ProductTypes = connector(MenuScreen);

const styles = StyleSheet.create({ page: { flex: 1, paddingTop: roomAbove(false) } });
