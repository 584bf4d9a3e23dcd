/*
 * Ties the rewards page to the store, to navigation and to the cart. On arrival it opens a reward
 * that was asked for and fetches fresh data; afterwards it watches the cart, and a chosen reward
 * that turns up there is confirmed to the customer. Both the opening and the confirming wait a
 * moment, and those waits belong to a `Lifetime` that ends with the component. A guest sees the
 * sign-up view instead of the rewards where the theme shows the tab menu.
 */
import React, { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { chooseSite } from '@/core/catalogue/site';
import { Lifetime } from '@/core/lifetime/lifetime';
import { whenInterruptible } from '@/core/lifetime/under-way';
import type { CartLine } from '@/core/model/cart';
import { findById, type Id } from '@/core/model/id';
import { navigation } from '@/core/navigation';
import { withLoader } from '@/core/navigation/loader';
import type { SceneProps } from '@/core/navigation/scenes';
import { isChosenReward, type ListedReward, rewardsAtSite } from '@/core/promotions/rewards';
import { refreshCustomer } from '@/core/session/customer';
import { refreshPromotions } from '@/core/session/promotions';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { isTruthy, themed, themeImage } from '@/core/theme';
import { serverClock } from '@/core/time/server-clock';
import { confirmReward, openReward, showMenu } from '@/features/loyalty/reward/open-reward';
import { useCovering } from '@/ui/covering';
import { colours } from '@/ui/look';
import { BackButton } from '@/ui/page/back-button';
import { Picture } from '@/ui/picture';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { statusBarHeight } from '@/ui/screen-edges';
import { HubPage } from './hub-page';
import { SignUpView } from './sign-up-view';

const connector = connect(({ user, orderItems }: AppState) => ({ isGuest: !user, cart: orderItems }));

type HostProps = {
  /** False while its host keeps it out of sight. */
  focused?: boolean;
  startOrder: () => void;
  /** The way back; a tab has none. */
  closeScreen?: () => void;
  /** A reward that is opened on arrival. */
  promotionId?: Id;
};

type Props = ConnectedProps<typeof connector> & HostProps;

/**
 * The three requests start side by side and nobody waits for them, so nothing may count on their
 * order.
 */
function updatePromotions() {
  void serverClock.ask();
  void refreshPromotions();
  void refreshCustomer();
}

/**
 * Unlike `updatePromotions`, this runs behind the loader and in sequence: the customer is fetched
 * only if the promotions' refresh gave a truthy answer.
 */
const refresh = () => withLoader(async () => (await refreshPromotions()) && refreshCustomer());

async function changeSite() {
  const site = await navigation.ask('siteSelector', {});
  // Leaving the selector without a choice keeps the present site.
  if (site) await chooseSite(site);
}

/** The rewards of the selected site: a scene, a page beside the welcome, or a tab. */
class Hub extends React.Component<Props> {
  private life = new Lifetime();

  componentDidMount() {
    const { promotionId, startOrder } = this.props;
    // Compared with `undefined` so that an id of 0 would still be looked up. The store is read
    // directly because the connected props hold no promotions; an id that isn't among the site's
    // rewards opens nothing.
    const reward = promotionId !== undefined && findById(rewardsAtSite(store.getState()), promotionId);
    if (reward) this.life.after(300, () => openReward(reward, null, startOrder));
    updatePromotions();
  }

  componentDidUpdate(before: Props) {
    const { focused, isGuest, cart } = this.props;
    // A missing `focused` counts as in sight, so only a change from an explicit false fetches
    // again. A scene, which never gets the prop, fetches on mounting alone.
    if (focused && before.focused === false) updatePromotions();
    // Carts are compared by identity, so a redraw for other reasons stops here. A hub out of sight
    // stays silent.
    if (cart === before.cart || isGuest || focused === false) return;
    // Only checkout adds products by itself.
    const promotions = navigation.isOpen('checkout') ? store.getState().promotions : [];
    // Both carts are filtered with the same promotions, so a change in those can't pass for a new
    // line. If the cart goes from one chosen reward to two, 2 > 1 and the last of them is
    // confirmed; a removal or an even swap confirms nothing, and of two added at once only the
    // last is shown.
    const [had, has] = [before.cart, cart].map((lines) => lines.filter((line) => isChosenReward(line, promotions)));
    if (has.length > had.length) this.life.after(500, () => whenInterruptible(() => this.confirm(has[has.length - 1])));
  }

  componentWillUnmount() {
    this.life.end();
  }

  /** Two hubs may be open, and both see the line come; an order that was placed meanwhile has taken it along. */
  private confirm(item: CartLine) {
    // Runs after the wait, so it looks at the screen and the cart as they are by then, not as they
    // were when the line came.
    if (navigation.isOpen('redeemCreditsSuccessModal') || this.props.cart.length === 0) return;
    void confirmReward({ item, fromScene: navigation.inFront() }, this.props.startOrder);
  }

  private open = ({ reward, lock }: ListedReward) => void openReward(reward, lock, this.props.startOrder);

  render() {
    // A hub out of sight gives `Ground` no `leave`, and so doesn't act as a covering page.
    const { isGuest, focused = true, closeScreen } = this.props;
    const background = themeImage('rewards_background');
    return (
      <Ground leave={focused ? closeScreen : undefined}>
        {closeScreen && (
          <View style={themed('rewards_hub,back_button,container', styles.back)}>
            <BackButton
              onPress={closeScreen}
              style={themed('rewards_hub,back_button,image,container', styles.backCircle)}
              pictureStyle={themed('rewards_hub,back_button,image,image')}
            />
          </View>
        )}
        {isGuest && isTruthy('menu,show_tab_menu') ? (
          <SignUpView />
        ) : (
          <>
            {background && <Picture source={background} style={styles.background} />}
            <HubPage onOpen={this.open} onChangeSite={inKiosk() ? undefined : changeSite} onRefresh={refresh} />
          </>
        )}
      </Ground>
    );
  }
}

/** With `leave` the hub has taken another page's place, which gets the keyboard back afterwards. */
function Ground({ leave, children }: { leave?: () => void; children: React.ReactNode }) {
  // `tabIndex` -1 lets code put the focus on this box while the Tab key passes it by. The hook is
  // called on every draw, with its last argument as the switch.
  const box = useRef<View>(null);
  useCovering(box, () => leave?.(), leave !== undefined);
  return (
    <View ref={box} tabIndex={-1} style={themed('rewards_hub,container', styles.screen)}>
      {children}
    </View>
  );
}

export const RewardsHub = connector(Hub);

export const RewardsHubScene = ({ promotionId, close }: SceneProps<'rewardsHub'>) => (
  <RewardsHub promotionId={promotionId} startOrder={showMenu} closeScreen={close} />
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.ground },
  background: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  back: { position: 'absolute', zIndex: 1, top: statusBarHeight + 22, left: 25 },
  // The list passes beneath it.
  backCircle: { backgroundColor: colours.paper, boxShadow: `0 1px 4px ${colours.line}` },
});
