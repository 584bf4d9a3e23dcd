import React, { type ReactNode } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import { cardsOf } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import type { SavedCard } from '@/core/model/payment';
import type { SceneProps } from '@/core/navigation/scenes';
import { addCard, addSquareCard, deleteCard, updateCard } from '@/core/payments/saved-cards';
import { emptyCard, isComplete, type TypedCard } from '@/core/payments/typed-card';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { CardFields } from '@/features/payments/card-fields';
import { PaymentPicture } from '@/features/payments/payment-picture';
import { cardEntry } from '@/platform/card-entry';
import { Button } from '@/ui/button';
import { FormScreen } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, space, type } from '@/ui/look';
import { easeNextLayout } from '@/ui/motion/layout';
import { followScroll, PageHeader } from '@/ui/page';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { MessageModal } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { CardChanges, ChangeCover } from './card-changes';
import { RemoveLink, rowStyles, withDefault } from './rows';

const connector = connect(({ user, company }: AppState) => ({
  cards: cardsOf(user),
  isSquare: company?.payment_provider?.type === 'square',
}));

type Props = ConnectedProps<typeof connector> & SceneProps<'paymentMethods'>;

type State = {
  /** Null while the form is closed. */
  typed: TypedCard | null;
  unfolded: Id | null;
  asksToRemove: SavedCard | null;
};

/** All that can be done with the saved cards, on one page. */
class PaymentMethodsScreen extends React.Component<Props, State> {
  state: State = { typed: null, unfolded: null, asksToRemove: null };
  private life = new Lifetime();
  private list = React.createRef<ScrollView>();
  private scroll = followScroll();
  private changes = new CardChanges(() => this.forceUpdate());

  componentWillUnmount() {
    this.life.end();
  }

  private fold<Key extends 'typed' | 'unfolded'>(change: Pick<State, Key>) {
    easeNextLayout();
    this.setState(change);
  }

  private pressNew = () => {
    if (this.props.isSquare) void this.changes.run('add', addSquareCard);
    else this.fold({ typed: this.state.typed ? null : emptyCard });
  };

  private async add(card: TypedCard) {
    if ((await this.changes.run('add', () => addCard(card))).changed) this.fold({ typed: null });
  }

  private async makeDefault({ id }: SavedCard) {
    await this.changes.run('default', () => updateCard({ default: true, source: id }));
    this.fold({ unfolded: null });
  }

  private remove(card: SavedCard) {
    this.setState({ asksToRemove: null });
    void this.changes.run('remove', () => deleteCard(card));
  }

  render() {
    const { cards, isSquare, close } = this.props;
    const { typed, unfolded, asksToRemove } = this.state;
    const { busy } = this.changes.get();
    return (
      <FormScreen style={themed('payment_methods,container', styles.screen)}>
        <StatusBarLook of="order_history" />
        <PageHeader
          title="Payments & credits"
          barTitle="Payment Methods"
          of="payment_methods"
          themes={headerThemes}
          scroll={this.scroll}
          onBack={close}
        />
        <FormScreen.Body
          ref={this.list}
          {...this.scroll.scrolling}
          contentContainerStyle={themed('payment_methods,scroll_container')}
        >
          {(!isSquare || cardEntry.available) && (
            <Fold title="Add new credit/debit card" onPress={this.pressNew}>
              {typed && (
                <>
                  <CardFields
                    autoFocus
                    card={typed}
                    codeWords={codeWords}
                    onChange={(card) => this.setState({ typed: card })}
                    onFocus={() => this.life.after(600, () => this.list.current?.scrollTo({ y: 0 }))}
                  />
                  <Button
                    title="Add card"
                    disabled={!isComplete(typed)}
                    loading={busy === 'add'}
                    onPress={() => this.add(typed)}
                  />
                </>
              )}
            </Fold>
          )}
          {cards.map((card) => (
            <Fold
              key={card.id}
              brand={card.brand}
              title={withDefault(`****${card.last4}`, card)}
              onPress={() => this.fold({ unfolded: unfolded === card.id ? null : card.id })}
            >
              {unfolded === card.id && (
                <>
                  {!card.default && !isSquare && (
                    <Button
                      title="Set as default card"
                      loading={busy === 'default'}
                      onPress={() => this.makeDefault(card)}
                    />
                  )}
                  <RemoveLink
                    title="Delete Card"
                    color={colours.error}
                    busy={busy === 'remove'}
                    onPress={() => this.setState({ asksToRemove: card })}
                  />
                </>
              )}
            </Fold>
          ))}
        </FormScreen.Body>
        {asksToRemove && (
          <MessageModal
            title="Delete Card"
            body="Are you sure you want to delete this card?"
            primaryButtonText="Delete"
            showCancelButton
            onConfirmAction={() => this.remove(asksToRemove)}
            onClose={() => this.setState({ asksToRemove: null })}
          />
        )}
        <ChangeCover changes={this.changes} />
      </FormScreen>
    );
  }
}

export const PaymentMethods = connector(PaymentMethodsScreen);

type FoldProps = { title: string; brand?: string; onPress: () => void; children: ReactNode };

/** A row that is open while it has something to show. */
const Fold = ({ title, brand, onPress, children }: FoldProps) => (
  <View style={styles.fold}>
    <Touchable onPress={onPress} state={{ expanded: Boolean(children) }} style={rowStyles.row}>
      <PaymentPicture of={brand} />
      <Text style={styles.title}>{title}</Text>
      <Icon name={children ? 'angle-down' : 'angle-right'} size={20} color={colours.inkSoft} />
    </Touchable>
    {children && <View style={styles.inside}>{children}</View>}
  </View>
);

const codeWords = { label: 'CVC', placeholder: 'Security code' };

const headerThemes = {
  backHolder: 'payment_methods,back_button,container',
  back: 'rewards_hub,back_button,image,container',
  backPicture: 'rewards_hub,back_button,image,image',
};

const styles = StyleSheet.create({
  screen: { backgroundColor: colours.paper },
  fold: { borderBottomWidth: 1, borderBottomColor: colours.line },
  title: { ...type.body, flex: 1 },
  inside: { gap: space.small, paddingBottom: space.large },
});
