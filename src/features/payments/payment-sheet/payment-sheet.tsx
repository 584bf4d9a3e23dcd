import React from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import type { Bill } from '@/core/checkout/money/bill';
import { surchargesOf } from '@/core/checkout/money/charges';
import { isPlacing, type Placing, placing } from '@/core/checkout/placing/attempt';
import { Lifetime } from '@/core/lifetime/lifetime';
import { cardsOf } from '@/core/model/customer';
import { findById, sameId } from '@/core/model/id';
import { isCard, type PaymentType, type SitePaymentMethod } from '@/core/model/payment';
import { checkIfApplePaySupported } from '@/core/payments/apple-pay';
import { providerFailed } from '@/core/payments/messages';
import type { PaymentSource } from '@/core/payments/payment';
import {
  type Choice,
  methodOf,
  missedMinimum,
  newCard,
  openingChoice,
  openingMethod,
  paymentSourceOf,
} from '@/core/payments/payment-choice';
import { cardMethod } from '@/core/payments/payment-methods';
import { emptyCard, type TypedCard } from '@/core/payments/typed-card';
import type { AppState } from '@/core/state/app-state';
import type { ToldTry } from '@/core/state/pending-orders';
import { themed } from '@/core/theme';
import { CardFields } from '@/features/payments/card-fields';
import { analytics } from '@/platform/analytics';
import { applePay } from '@/platform/apple-pay';
import { cardEntry } from '@/platform/card-entry';
import { currency } from '@/platform/currency';
import { inAppBrowser } from '@/platform/in-app-browser';
import { Button } from '@/ui/button';
import { Busy, type FieldHandle } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { column, space } from '@/ui/look';
import { easeNextLayout } from '@/ui/motion/layout';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { ApplePayButton } from './apple-pay-button';
import { Foot, Heading, MethodPrompt, SignInPrompt } from './blocks';
import { CodeConfirmation } from './code-confirmation';
import { MethodRow, SavedCardRow } from './method-row';

const connector = connect(({ user }: AppState) => ({ isSignedIn: Boolean(user), cards: cardsOf(user) }));

type Props = ConnectedProps<typeof connector> & {
  /** Those of the order type. */
  methods: readonly SitePaymentMethod[];
  /** For the present choice. */
  bill: Pick<Bill, 'total' | 'surcharges'>;
  /** The host holds it; the sheet has no copy. */
  choice: Choice;
  /** Asked between attempts: one that is under way is no earlier try. */
  earlierTry: () => ToldTry | undefined;
  onChoose: (choice: Choice) => void;
  onPay: (source: PaymentSource) => Promise<Placing | undefined>;
  /** A guest has passed the prompt to sign in. */
  asGuest: boolean;
  /** One of these three is called when the sheet has gone. */
  onSignIn: () => void;
  onContinueAsGuest: () => void;
  onClosed: () => void;
};

type State = {
  asGuest: boolean;
  card: TypedCard;
  code: string;
  codeFailed: boolean;
  /** Undefined until the device has answered. */
  hasApplePay?: boolean;
  square?: 'entering' | 'saved';
  earlierTry?: ToldTry;
};

const nothingTyped = { card: emptyCard, code: '', codeFailed: false };

/** For the field's label above it, and the edge of the next one below. */
const fieldMargin = space.wide;

const otherRows = [
  ['cash', 'Pay with cash'],
  ['paypal', 'Pay with PayPal'],
  ['apple_pay', 'Pay with Apple Pay'],
] as const;

/** The customer chooses how to pay, and places the order. */
class PaymentModal extends React.Component<Props, State> {
  state: State = {
    ...nothingTyped,
    asGuest: this.props.asGuest && !this.props.isSignedIn,
    earlierTry: this.props.earlierTry(),
  };
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();
  private body = React.createRef<ScrollView>();
  private content = React.createRef<View>();
  private bodyHeight = 0;

  componentDidMount() {
    this.life.add(placing.subscribe(() => this.forceUpdate()));
    const { choice, cards } = this.props;
    // The card that was chosen stays, as when the order has changed and the sheet is opened again.
    const isChosen = choice.typed || findById(cards, choice.saved?.id);
    const keepsCard = isCard(choice.type) && cardMethod(this.methods) && isChosen;
    const opening = keepsCard ? undefined : this.chooseOpening(choice.type);
    if (opening === 'square' && this.state.asGuest && this.mayOpenEntry) void this.pay({ by: 'square' });
    analytics.log('begin_checkout', { currency, value: this.props.bill.total });
    if (applePay.possible && methodOf(this.props.methods, 'apple_pay')) void this.askForApplePay();
  }

  componentWillUnmount() {
    this.life.end();
  }

  /** Those that this device can pay with. */
  private get methods() {
    const possible: Record<string, boolean> = {
      apple_pay: this.state.hasApplePay ?? applePay.possible,
      paypal: inAppBrowser.leadsBack,
      square: cardEntry.available || this.props.cards.length > 0,
    };
    return this.props.methods.filter(({ type }) => possible[type] ?? true);
  }

  private chooseOpening(before?: PaymentType) {
    const method = this.props.bill.total > 0 && !isPlacing() ? openingMethod(this.methods, before) : undefined;
    if (method) this.props.onChoose(openingChoice(method, this.props.cards));
    return method?.type;
  }

  private async askForApplePay() {
    const hasApplePay = await checkIfApplePaySupported();
    if (this.life.ended) return;
    this.setState({ hasApplePay }, () => {
      if (!hasApplePay && this.props.choice.type === 'apple_pay') this.chooseOpening();
    });
  }

  /** Square's entry leads to the charge, and on Android shows no amount: first the sheet has to show what a card pays. */
  private get mayOpenEntry() {
    const { choice, bill } = this.props;
    return isCard(choice.type) && missedMinimum(methodOf(this.methods, choice.type), bill.total) === undefined;
  }

  private choose(choice: Choice) {
    easeNextLayout();
    if (!sameId(choice.saved?.id, this.props.choice.saved?.id)) this.setState({ code: '', codeFailed: false });
    this.props.onChoose(choice);
  }

  private async pay(source: PaymentSource) {
    if (isPlacing()) return;
    const before = this.props.choice.saved;
    if (source.by === 'square') this.setState({ square: 'entering' });
    const end = await this.props.onPay(source);
    if (end?.message) this.setState({ earlierTry: this.props.earlierTry() });
    if (end?.needsReview) this.sheet.current?.close();
    const wasSaved = this.props.choice.saved !== null && this.props.choice.saved !== before;
    if (source.by === 'square') this.setState({ square: wasSaved ? 'saved' : undefined });
    if (wasSaved) this.setState(nothingTyped);
    if (source.by === 'saved' && source.code && end?.message === providerFailed)
      this.setState({ code: '', codeFailed: true });
  }

  private backToPrompt = () => {
    easeNextLayout();
    this.setState({ ...nothingTyped, asGuest: false });
    this.chooseOpening();
  };

  /** Once the keyboard is up: back to the top, or only as far as a low window still shows the field. */
  private showField = (input: React.RefObject<FieldHandle | null>) =>
    this.life.after(600, () => {
      const [content, field] = [this.content.current, input.current];
      if (!content || !field?.isFocused()) return;
      field.measureLayout(content, (_left, top, _width, height) => {
        const room = Math.max(0, this.bodyHeight - height);
        // The margin gives way where the rows are hardly higher than the field.
        const above = Math.max(room - fieldMargin, room / 2);
        this.body.current?.scrollTo({ y: Math.max(0, top - above) });
      });
    });

  private cardRows(provider: string) {
    const { choice, cards } = this.props;
    const { asGuest, card, code, codeFailed, square } = this.state;
    const isNew = square === 'entering' || (choice.type === 'credit_card' && !choice.saved);
    // A card that was saved a moment ago can be missing from the customer's list.
    const listed = !choice.saved || findById(cards, choice.saved.id) ? cards : [...cards, choice.saved];
    return (
      <>
        {(provider !== 'square' || cardEntry.available) && (
          <MethodRow
            steady
            title={asGuest ? 'Pay with credit or debit card' : 'New credit or debit card'}
            chosen={isNew}
            after={square === 'saved' && !isNew && <Icon name="arrow-right" size={16} />}
            onPress={() =>
              provider === 'square' && this.mayOpenEntry
                ? this.pay({ by: 'square' })
                : this.choose({ ...newCard, typed: true })
            }
          />
        )}
        {isNew && provider !== 'square' && (
          <CardFields card={card} onChange={(typed) => this.setState({ card: typed })} onFocus={this.showField} />
        )}
        {listed.map((saved) => {
          const chosen = !isNew && sameId(saved.id, choice.saved?.id);
          return (
            <React.Fragment key={saved.id}>
              <SavedCardRow card={saved} chosen={chosen} onPress={() => this.choose({ ...newCard, saved })} />
              {chosen && provider === 'eway' && (
                <CodeConfirmation
                  code={code}
                  failed={codeFailed}
                  onChange={(typed) => this.setState({ code: typed, codeFailed: false })}
                  onFocus={this.showField}
                />
              )}
            </React.Fragment>
          );
        })}
      </>
    );
  }

  private rows() {
    const { methods } = this;
    const provider = cardMethod(methods)?.type;
    const offered = otherRows.filter(
      ([type]) => methodOf(methods, type) && (type !== 'apple_pay' || this.state.hasApplePay),
    );
    return (
      <Sheet.Body
        ref={this.body}
        role="radiogroup"
        style={styles.body}
        contentContainerStyle={themed('payment_modal,container', styles.rows)}
        onLayout={({ nativeEvent }) => {
          this.bodyHeight = nativeEvent.layout.height;
        }}
      >
        <View ref={this.content}>
          {provider && this.cardRows(provider)}
          {offered.map(([type, title]) => (
            <MethodRow
              key={type}
              title={title}
              picture={type}
              chosen={type === this.props.choice.type && this.state.square !== 'entering'}
              onPress={() => this.choose({ type, saved: null })}
            />
          ))}
          {methods.length === 0 && (
            <Sheet.Message>This store has no way to pay that works on this device.</Sheet.Message>
          )}
        </View>
      </Sheet.Body>
    );
  }

  private source(): PaymentSource | undefined {
    const { card, code, earlierTry } = this.state;
    const source = paymentSourceOf(this.props.choice, this.methods, card, code);
    // A paid order goes out again without a new payment, so nobody types their card for it once more.
    const isPaid = earlierTry?.charged && !earlierTry.isOtherOrder;
    return source ?? (isPaid ? { by: 'unchosen' } : undefined);
  }

  private foot(busy: boolean) {
    const { choice, bill } = this.props;
    const { total, surcharges } = bill;
    const method = total > 0 ? methodOf(this.methods, choice.type) : undefined;
    const minimum = missedMinimum(method, total);
    const source = total > 0 ? this.source() : ({ by: 'free' } as const);
    const button = {
      loading: busy,
      disabled: !source || minimum !== undefined,
      onPress: () => source && this.pay(source),
    };
    return (
      <Foot surcharges={surchargesOf(method, surcharges)} missedMinimum={minimum} earlierTry={this.state.earlierTry}>
        {source?.by === 'apple_pay' ? (
          <ApplePayButton {...button} />
        ) : (
          <Button {...button} parent="checkout" title="Place order" cost={total} />
        )}
      </Foot>
    );
  }

  render() {
    const { isSignedIn, bill, onSignIn, onContinueAsGuest, onClosed } = this.props;
    const { asGuest } = this.state;
    const showsMethods = isSignedIn || asGuest;
    const busy = isPlacing();
    const closeThen = (step: () => void) => () => this.sheet.current?.close(step);
    return (
      <Sheet ref={this.sheet} maxHeight={0.9} cancelable={!busy} onClosed={onClosed}>
        <View style={styles.head}>
          {/* The arrow, placed from its top, stays beside the title. */}
          <View>
            <Heading showsMethods={showsMethods} onBack={asGuest ? this.backToPrompt : undefined} />
            {showsMethods && <MethodPrompt isFree={bill.total === 0} />}
          </View>
        </View>
        {showsMethods ? (
          <>
            {bill.total > 0 && this.rows()}
            {this.foot(busy)}
          </>
        ) : (
          <SignInPrompt onSignIn={closeThen(onSignIn)} onGuest={closeThen(onContinueAsGuest)} />
        )}
        {busy && <Busy />}
      </Sheet>
    );
  }
}

export const PaymentSheet = connector(PaymentModal);

const styles = StyleSheet.create({
  // The rows shrink first, down to one. Then, above a keyboard or on a phone's side, the heading is cut from its top.
  head: { flexShrink: 1, justifyContent: 'flex-end', overflow: 'hidden' },
  body: { flexShrink: 1000, minHeight: 54 },
  rows: { ...column, paddingHorizontal: space.wide },
});
