import React from 'react';
import { StyleSheet, View } from 'react-native';
import { isCartEmpty } from '@/core/cart/cart-total';
import { isCheckoutDisabled } from '@/core/checkout/button-disabled';
import { CheckoutSession, type Figures } from '@/core/checkout/checkout-session';
import {
  applyCredit,
  changeOrderType,
  changeTime,
  identify,
  saveNotes,
  showOrderProblem,
} from '@/core/checkout/customer-changes';
import { isPlacing } from '@/core/checkout/placing/attempt';
import {
  choiceOf,
  choosePayment,
  earlierTryForCart,
  mayAlreadyBePlaced,
  placeCart,
} from '@/core/checkout/placing/place-cart';
import { reportCartViewed } from '@/core/checkout/row-steps';
import { Lifetime } from '@/core/lifetime/lifetime';
import { contactOf } from '@/core/model/contact';
import type { SignInStep } from '@/core/model/customer';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { paymentMethodsOf } from '@/core/payments/payment-methods';
import { enableUpsell, updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { isExactlyTrue, isNotFalse, themed } from '@/core/theme';
import { KioskPayment, type KioskPaymentHandle } from '@/features/kiosk/paying/kiosk-payment';
import { PaymentSheet } from '@/features/payments/payment-sheet/payment-sheet';
import { slowDoubleTap, WhileArriving } from '@/ui/arriving';
import { OnBack } from '@/ui/back';
import { Button } from '@/ui/button';
import { Busy } from '@/ui/form';
import { colours, column } from '@/ui/look';
import { memo } from '@/ui/redraw';
import { MessageModal } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';
import { Frame, RoundBack } from './frame';
import { Closed, KioskFields, KioskFoot, TotalInSight } from './kiosk-fields';
import { EmptyCart } from './page/empty-cart';
import { Page } from './page/page';
import type { Steps } from './page/steps';
import { Notices } from './sheets/notices';
import { OrderNotesModal } from './sheets/order-notes-modal';
import { CreditsModal, LoyaltyPointsModal } from './sheets/spending-sheets';
import { loadSwipe } from './summary/row';

// Here, since the rows' own module only runs once the first of them is drawn.
void loadSwipe();

type State = {
  /** "between": one sheet has gone, and the next is due in a moment. */
  sheet: 'allergens' | 'notes' | 'points' | 'credit' | 'payment' | 'guest-payment' | 'between' | null;
};

/** The customer reviews the order, and pays for it. */
class CheckoutScreen extends React.Component<SceneProps<'checkout'>, State> {
  state: State = { sheet: null };
  private life = new Lifetime();
  private session = new CheckoutSession(() => this.forceUpdate());
  private kiosk = React.createRef<KioskPaymentHandle>();
  private classic = !isNotFalse('checkout,use_alt');

  componentDidMount() {
    this.session.begin();
    store.dispatch(enableUpsell(false));
    reportCartViewed();
  }

  componentWillUnmount() {
    this.life.end();
    this.session.end();
    // The menu offers nothing until it stands again.
    setTimeout(() => navigation.isOpen('checkout') || store.dispatch(enableUpsell(true)), 1000);
  }

  private leave = () => {
    if (this.session.figures?.context.kiosk)
      store.dispatch(updateKioskData({ nameForOrder: this.session.order.get().kiosk.nameForOrder }));
    this.props.close();
  };

  private show = (sheet: State['sheet']) => this.setState({ sheet });

  private hide = () => this.show(null);

  private steps: Steps = {
    changeTime: () => changeTime(this.session),
    changeOrderType: () => changeOrderType(this.session),
    tryAgain: () => this.session.setupCheckout(),
    showAllergens: () => this.show('allergens'),
    editNotes: () => this.show('notes'),
    removeNotes: () => saveNotes(this.session, ''),
    spendPoints: async () => {
      if (['known', 'done'].includes(await identify(this.session, 'LOYALTY_POINTS'))) this.show('points');
    },
    spendCredit: async () => {
      if ((await identify(this.session, 'CREDITS')) === 'known') this.show('credit');
    },
  };

  private get isFree() {
    return this.session.figures?.bill.total === 0;
  }

  /** The main button can't be pressed. An earlier try can be sent again even where a new order couldn't be placed. */
  private get isBlocked() {
    const { order, figures } = this.session;
    if (!figures) return true;
    return isCheckoutDisabled(order.get().time, figures.context, figures.bill) && !mayAlreadyBePlaced(order);
  }

  private checkOut = async () => {
    if (!(await this.session.isSetUp()) || this.isBlocked || showOrderProblem(this.session)) return;
    if (this.kiosk.current) this.kiosk.current.proceedToPayment();
    else if (!store.getState().user) this.show('payment');
    else await this.identifyAndPay(isExactlyTrue('checkout,confirm_personal_details') ? 'details' : undefined);
  };

  private identifyAndPay = async (from?: SignInStep) => {
    this.hide();
    const end = await identify(this.session, 'PAYMENT', from);
    if (end === 'left' || this.life.ended) return;
    if (end === 'back') this.show(this.isFree ? null : 'payment');
    else if (this.isFree) await placeCart(this.session.order, { by: 'free' });
    else this.show(store.getState().user ? 'payment' : 'guest-payment');
  };

  private continueAsGuest = () => {
    const { order, figures } = this.session;
    if (figures?.context.orderType.collect_customer_data?.length) return this.identifyAndPay('details');
    this.show(this.isFree ? null : 'between');
    if (this.isFree) return placeCart(order, { by: 'free' });
    order.set({ contact: contactOf(false) });
    this.life.after(1000, () => this.show('guest-payment'));
  };

  private get isBusy() {
    return isPlacing() || this.state.sheet === 'between';
  }

  private foot({ context: { kiosk }, bill: { total } }: Figures) {
    const { order } = this.session;
    const { closed } = order.get().time;
    const button = { disabled: this.isBlocked, loading: this.isBusy, onPress: this.checkOut };
    // The promotion that has just paid for all of it was applied at the same place, maybe by a slow double tap.
    const pause = total === 0 && <WhileArriving time={slowDoubleTap} />;
    if (!kiosk)
      return (
        <View style={column}>
          <Button parent="checkout" title={total === 0 ? 'Place order' : 'Checkout'} cost={total} {...button} />
          {pause}
        </View>
      );
    // A kiosk's upper edge is out of reach from a wheelchair.
    return (
      <KioskFoot>
        <KioskFields {...order.get().kiosk} onChange={(change) => order.change('kiosk', change)} />
        {this.isBlocked && closed ? <Closed why={closed} /> : null}
        <View style={styles.buttons}>
          <RoundBack inFoot onBack={this.leave} />
          <TotalInSight total={total} />
          <View style={styles.main}>
            <Button parent="product_modal" title="Pay now" {...button} />
            {pause}
          </View>
        </View>
      </KioskFoot>
    );
  }

  private sheet(figures: Figures) {
    const { session, hide } = this;
    const { order } = session;
    const { sheet } = this.state;
    switch (sheet) {
      case 'allergens':
        return (
          <MessageModal title="Allergen Information" body={figures.context.company?.allergen_notice} onClose={hide} />
        );
      case 'notes':
        return (
          <OrderNotesModal
            orderNotes={order.get().notes}
            onSave={(notes) => saveNotes(session, notes)}
            closeModal={hide}
          />
        );
      case 'points':
        return (
          <LoyaltyPointsModal {...figures} onApply={(points) => order.change('spend', { points })} onClosed={hide} />
        );
      case 'credit':
        return <CreditsModal {...figures} onApply={(credit) => applyCredit(session, credit)} onClosed={hide} />;
      case 'payment':
      case 'guest-payment':
        return (
          <PaymentSheet
            methods={paymentMethodsOf(figures.context)}
            bill={figures.bill}
            choice={choiceOf(order.get())}
            asGuest={sheet === 'guest-payment'}
            earlierTry={() => earlierTryForCart(order)}
            onChoose={(choice) => choosePayment(order, choice)}
            onPay={(source) => placeCart(order, source)}
            onSignIn={this.identifyAndPay}
            onContinueAsGuest={this.continueAsGuest}
            onClosed={hide}
          />
        );
    }
  }

  private content(figures: Figures) {
    const { time, notes, alerts } = this.session.order.get();
    const { classic, steps, leave } = this;
    const isEmpty = isCartEmpty(figures.bill.cart);
    return (
      <>
        <Frame
          classic={classic}
          scrolls={!isEmpty}
          onBack={figures.context.kiosk && !isEmpty ? undefined : leave}
          foot={!isEmpty && this.foot(figures)}
        >
          {isEmpty ? (
            <EmptyCart classic={classic} onViewMenu={leave} />
          ) : (
            <Page {...figures} {...{ classic, time, notes, alerts, steps }} />
          )}
        </Frame>
        {this.isBusy && <Busy />}
        {!isEmpty && this.sheet(figures)}
      </>
    );
  }

  render() {
    const { order, figures } = this.session;
    return (
      <View style={themed('container_bg', styles.screen)}>
        <StatusBarLook of="checkout" />
        {/* An order isn't left by a slip of the thumb. */}
        <OnBack leave={() => false} />
        {order.get().stage === 'shown' && figures && this.content(figures)}
        {figures?.context.kiosk && <KioskPayment ref={this.kiosk} order={order} total={figures.bill.total} />}
        <Notices session={this.session} onGiveUp={this.leave} />
      </View>
    );
  }
}

export const Checkout = memo((props: SceneProps<'checkout'>) => <CheckoutScreen {...props} />);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.ground },
  buttons: { flexDirection: 'row', alignItems: 'center' },
  main: { flex: 1 },
});
