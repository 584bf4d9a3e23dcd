import React from 'react';
import { StyleSheet, View } from 'react-native';
import { cardsOf } from '@/core/model/customer';
import { cardName } from '@/core/model/payment';
import type { SceneProps } from '@/core/navigation/scenes';
import { type CardChange, deleteCard, updateCard } from '@/core/payments/saved-cards';
import { formatted, judgeExpiry, storedExpiry, twoDigits } from '@/core/payments/typed-card';
import type { AppState } from '@/core/state/app-state';
import { keepCaret, sideBySide } from '@/features/payments/card-fields';
import { hasPicture, PaymentPicture } from '@/features/payments/payment-picture';
import { ChoiceRow, Field, type FieldHandle, FormScreen } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { colours, column, space, type } from '@/ui/look';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { statusBarHeight } from '@/ui/screen-edges';
import { ModalCloseButton } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { CardChanges, ChangeCover, isDone } from './card-changes';
import { RemoveLink } from './rows';

const connector = connect(({ user }: AppState) => ({ hasOthers: cardsOf(user).length > 1 }));

type Props = ConnectedProps<typeof connector> & SceneProps<'updateCard'>;
type State = { expiry: string; name?: string | null; isDefault: boolean };

/** Changes a saved card's expiry, nickname and whether it is the default; or removes it. */
class UpdateCardScreen extends React.Component<Props, State> {
  state: State = {
    expiry: `${twoDigits(this.props.item.exp_month)}/${this.props.item.exp_year}`,
    name: this.props.item.name,
    isDefault: this.props.item.default,
  };
  private changes = new CardChanges(() => this.forceUpdate());
  private expiryField = React.createRef<FieldHandle>();

  private typeExpiry = (text: string) => {
    const expiry = formatted.expiry(text);
    this.setState({ expiry });
    keepCaret(this.expiryField.current, text, expiry);
  };

  private closeIfDone = (change: CardChange) => isDone(change) && this.props.close();

  private update = () => {
    const { expiry, name, isDefault } = this.state;
    const update = { source: this.props.item.id, default: isDefault, name, ...storedExpiry(expiry) };
    void this.changes.run('update', () => updateCard(update)).then(this.closeIfDone);
  };

  private remove = () => void this.changes.run('remove', () => deleteCard(this.props.item)).then(this.closeIfDone);

  private toggleDefault = () => {
    haptic('impactLight');
    this.setState(({ isDefault }) => ({ isDefault: !isDefault }));
  };

  render() {
    const { item, hasOthers, close } = this.props;
    const { expiry, name, isDefault } = this.state;
    const { busy } = this.changes.get();
    const verdict = judgeExpiry(expiry);
    return (
      <FormScreen>
        <View style={styles.head}>
          <ModalCloseButton onPress={close} style={styles.close} />
          <Text role="heading" numberOfLines={1} style={styles.title}>
            {cardName(item)}
          </Text>
          {hasPicture(item.brand) && <PaymentPicture of={item.brand} style={styles.brand} />}
        </View>
        <FormScreen.Body>
          <Field keepLabel label="Card number" value={`**** ${item.last4}`} editable={false} />
          <View style={sideBySide.row}>
            <Field
              keepLabel
              kind="cardExpiry"
              label="Expiry"
              placeholder="Expiry MM/YY"
              maxLength={9}
              value={expiry}
              invalid={verdict === 'wrong'}
              ref={this.expiryField}
              onChangeText={this.typeExpiry}
              style={sideBySide.half}
            />
            <Field keepLabel label="CCV" value="***" editable={false} style={sideBySide.half} />
          </View>
          <Field
            keepLabel
            label="Nickname"
            placeholder="Card nickname (eg. Personal, Work)"
            autoCorrect={false}
            value={name ?? ''}
            onChangeText={(text) => this.setState({ name: text })}
          />
          {hasOthers && (
            <ChoiceRow
              branded
              kind="checkbox"
              title="Set as default payment method"
              chosen={isDefault}
              onPress={this.toggleDefault}
            />
          )}
        </FormScreen.Body>
        <FormScreen.Action
          title="Update"
          disabled={verdict !== 'valid'}
          loading={busy === 'update'}
          onPress={this.update}
          below={<RemoveLink title="DELETE" color={colours.ink} busy={busy === 'remove'} onPress={this.remove} />}
        />
        <ChangeCover changes={this.changes} />
      </FormScreen>
    );
  }
}

export const UpdateCard = connector(UpdateCardScreen);

const styles = StyleSheet.create({
  head: { ...column, height: 64, marginTop: statusBarHeight + space.small, justifyContent: 'center' },
  close: { top: space.large, left: 20, zIndex: 1 },
  title: { ...type.title, marginHorizontal: 72, textAlign: 'center' },
  brand: { position: 'absolute', right: 20 },
});
