/*
 * Edits or deletes one saved address. The street is shown but can't be changed; the notes live in
 * the component's state until Update sends them. Both actions go through `run`, which lets one
 * proceed at a time, closes the page on success, and otherwise keeps it open with the message for
 * the step that failed.
 */
import React from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { type AddressNotes, withUnit } from '@/core/setup/addresses';
import { deleteAddress, updateAddress } from '@/core/setup/saved-addresses';
import { Button } from '@/ui/button';
import { ErrorText, Field, FormScreen } from '@/ui/form';
import { space, touchSize } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { streetLabel } from './address-search';
import { addressFieldStyles, NotesFields, notSaved } from './notes-fields';
import { PageTop } from './page-top';

/**
 * Names the step both while it runs and after it has failed, so it picks the spinner as well as
 * the message.
 */
type Step = 'updating' | 'deleting';

/**
 * Keyed by `Step`: the type of `failed` makes sure there is a message for each one.
 */
const failures = {
  updating: notSaved,
  deleting: 'Your address couldn’t be deleted. Check your connection and try again.',
};

type State = { notes: AddressNotes; running: Step | null; failed: Step | null };

/** Changes the flat, notes and nickname of a saved address, or deletes it. Another street is another address. */
export class UpdateAddress extends React.Component<SceneProps<'updateAddress'>, State> {
  /**
   * Copied from the item once, when the page opens. Members the item lacks become empty strings,
   * which the fields need as text.
   */
  state: State = {
    notes: {
      unit: this.props.item.subpremise ?? '',
      notes: this.props.item.notes ?? '',
      name: this.props.item.name ?? '',
    },
    running: null,
    failed: null,
  };

  /**
   * Expects `step` to resolve to whether it worked.
   */
  private async run(running: Step, step: () => Promise<boolean>) {
    // Covers both buttons: Delete does nothing while an update is running, and the other way
    // round.
    if (this.state.running) return;
    Keyboard.dismiss();
    // Clears the earlier message, so a new try doesn't run beneath an old failure.
    this.setState({ running, failed: null });
    // `running` stays set on success, so the page remains busy while it closes. On failure it is
    // cleared, and the edited notes are still there for another try.
    if (await step()) this.props.close();
    else this.setState({ running: null, failed: running });
  }

  /**
   * Sends the notes as they are at the press, together with the item as it was opened.
   */
  private update = () => this.run('updating', () => updateAddress(this.props.item, this.state.notes));

  private delete = () => this.run('deleting', () => deleteAddress(this.props.item));

  render() {
    const { item, close } = this.props;
    const { notes, running, failed } = this.state;
    return (
      <FormScreen busy={running !== null}>
        <PageTop
          title="Address"
          titleTheme="address_modal,title,text"
          pictureTheme="product_modal,close_button,image,image"
          onBack={() => close()}
        />
        <FormScreen.Body>
          <Field
            keepLabel
            label={streetLabel}
            value={withUnit(item.address, { from: item.subpremise, to: '' })}
            editable={false}
            multiline
            styles={{ box: styles.streetBox, input: [styles.street, addressFieldStyles().input] }}
          />
          <NotesFields values={notes} onChange={(notes) => this.setState({ notes })} />
          <Button title="Update" loading={running === 'updating'} onPress={this.update} style={styles.update} />
          <ErrorText style={styles.failure}>{failed && failures[failed]}</ErrorText>
          <View style={styles.delete}>
            {running === 'deleting' ? (
              <Spinner size={24} color="#000000" />
            ) : (
              <Button type="link" title="DELETE" onPress={this.delete} />
            )}
          </View>
        </FormScreen.Body>
      </FormScreen>
    );
  }
}

/**
 * The delete row has a fixed height, so nothing shifts when the spinner takes the button's place.
 */
const styles = StyleSheet.create({
  streetBox: { paddingBottom: 0 },
  street: { minHeight: 72 },
  update: { marginTop: space.wide, marginHorizontal: 0 },
  failure: { marginTop: space.medium, textAlign: 'center' },
  delete: { height: touchSize, marginTop: space.large, alignItems: 'center', justifyContent: 'center' },
});
