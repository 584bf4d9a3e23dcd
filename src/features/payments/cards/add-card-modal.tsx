import React from 'react';
import { StyleSheet } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { providerKeys } from '@/core/payments/payment';
import { addCard, addSquareCard } from '@/core/payments/saved-cards';
import { emptyCard, isComplete, type TypedCard } from '@/core/payments/typed-card';
import { themed } from '@/core/theme';
import { CardFields } from '@/features/payments/card-fields';
import { cardEntry } from '@/platform/card-entry';
import { Field, type FieldHandle } from '@/ui/form';
import { column, space, type } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { CardChanges, ChangeCover, isDone } from './card-changes';
import { rowStyles } from './rows';

type State = { card: TypedCard; nickname: string };

const emptyForm: State = { card: emptyCard, nickname: '' };

/** Saves a new card with the company's provider. */
export class AddCardModal extends React.Component<SceneProps<'addCard'>, State> {
  state = emptyForm;
  private sheet = React.createRef<SheetHandle>();
  private nicknameField = React.createRef<FieldHandle>();
  private changes = new CardChanges(() => this.forceUpdate());
  private isAdded = false;
  /** Square takes cards only in its own entry. */
  private isSquare = providerKeys()?.type === 'square';

  private save = async () => {
    const { card, nickname } = this.state;
    const step = this.isSquare ? addSquareCard : () => addCard(card, { nickname, asDefault: true });
    const change = await this.changes.run('add', step);
    this.isAdded ||= change.changed;
    if (isDone(change)) this.sheet.current?.close();
    // The card is saved; another press would save it twice.
    else if (change.changed) this.setState(emptyForm);
  };

  render() {
    const { condensedStyle, close } = this.props;
    const { card, nickname } = this.state;
    const busy = Boolean(this.changes.get().busy);
    return (
      <>
        <Sheet
          ref={this.sheet}
          closeButton={!condensedStyle}
          cancelable={!busy}
          onClosed={() => close(this.isAdded ? 'added' : undefined)}
        >
          <Sheet.Title>{condensedStyle ? 'Add payment' : 'Add payment method'}</Sheet.Title>
          <Sheet.Body contentContainerStyle={styles.form}>
            {condensedStyle && (
              <Text style={themed('content_modal,body_text', styles.text)}>
                Make your in-store experience quicker by adding your payment method now
              </Text>
            )}
            {this.isSquare ? (
              !cardEntry.available && <Text style={styles.text}>Cards can be added in our phone app.</Text>
            ) : (
              <>
                <CardFields
                  boxed={false}
                  card={card}
                  codeWords={codeWords}
                  next={this.nicknameField}
                  onChange={(typed) => this.setState({ card: typed })}
                />
                <Field
                  ref={this.nicknameField}
                  label="Nickname"
                  placeholder="Card nickname (eg. Personal, Work)"
                  autoCorrect={false}
                  value={nickname}
                  onChangeText={(text) => this.setState({ nickname: text })}
                />
              </>
            )}
          </Sheet.Body>
          <Sheet.Action
            title={this.isSquare ? 'Add card' : 'Save'}
            disabled={this.isSquare ? !cardEntry.available : !isComplete(card)}
            loading={busy}
            onPress={this.save}
          />
          {condensedStyle && (
            <Touchable
              onPress={() => this.sheet.current?.close()}
              style={[styles.later, themed('content_modal,skip_container', rowStyles.link)]}
            >
              <Text style={themed('content_modal,skip_text', type.label)}>I'LL DO IT LATER</Text>
            </Touchable>
          )}
        </Sheet>
        <ChangeCover changes={this.changes} />
      </>
    );
  }
}

const codeWords = { label: 'CCV', placeholder: 'CCV' };

const styles = StyleSheet.create({
  form: { ...column, paddingHorizontal: space.wide, paddingTop: space.large },
  text: { ...type.body, marginBottom: space.small, textAlign: 'center' },
  later: { marginTop: -space.medium, marginBottom: space.large },
});
