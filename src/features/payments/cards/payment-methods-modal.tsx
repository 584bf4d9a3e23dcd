import React from 'react';
import { StyleSheet } from 'react-native';
import { cardsOf } from '@/core/model/customer';
import type { SavedCard } from '@/core/model/payment';
import { updateCard } from '@/core/payments/saved-cards';
import type { AppState } from '@/core/state/app-state';
import { haptic } from '@/ui/haptic';
import { column, space } from '@/ui/look';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { CardChanges, ChangeCover, isDone } from './card-changes';
import { AddCardRow, CardRow } from './rows';

const connector = connect(({ user }: AppState) => ({ cards: cardsOf(user) }));

type Props = ConnectedProps<typeof connector> & { onClose: () => void };

/** Chooses the customer's default card. */
class DefaultCardSheet extends React.Component<Props, { tapped?: SavedCard }> {
  state: { tapped?: SavedCard } = {};
  private sheet = React.createRef<SheetHandle>();
  private changes = new CardChanges(() => this.forceUpdate());

  /** A new list begins at its first card again. */
  private get chosen() {
    return this.props.cards.find((card) => card === this.state.tapped) ?? this.props.cards[0];
  }

  private choose(tapped: SavedCard) {
    haptic('impactLight');
    this.setState({ tapped });
  }

  private save = async () => {
    if (!this.chosen) return;
    const { id: source, name, exp_month, exp_year } = this.chosen;
    const step = () => updateCard({ source, default: true, name, exp_month, exp_year });
    if (isDone(await this.changes.run('update', step))) this.sheet.current?.close();
  };

  render() {
    const { cards, onClose } = this.props;
    const busy = Boolean(this.changes.get().busy);
    return (
      <>
        <Sheet ref={this.sheet} closeButton cancelable={!busy} onClosed={onClose}>
          <Sheet.Title>Payment methods</Sheet.Title>
          <Sheet.Body contentContainerStyle={styles.list}>
            {cards.map((card) => (
              <CardRow
                key={card.id}
                kind="radio"
                card={card}
                chosen={card === this.chosen}
                onPress={() => this.choose(card)}
              />
            ))}
            <AddCardRow />
          </Sheet.Body>
          <Sheet.Action title="Save" disabled={!this.chosen} loading={busy} onPress={this.save} />
        </Sheet>
        <ChangeCover changes={this.changes} />
      </>
    );
  }
}

export const PaymentMethodsModal = connector(DefaultCardSheet);

const styles = StyleSheet.create({ list: { ...column, paddingHorizontal: space.wide, paddingTop: space.large } });
