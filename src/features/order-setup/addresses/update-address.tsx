import React from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { type AddressNotes, withUnit } from '@/core/setup/addresses';
import { deleteAddress, updateAddress } from '@/core/setup/saved-addresses';
import { Button } from '@/ui/button';
import { Field, FormScreen } from '@/ui/form';
import { space, touchSize } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { streetLabel } from './address-search';
import { addressFieldStyles, NotesFields } from './notes-fields';
import { PageTop } from './page-top';

type Step = 'updating' | 'deleting';

type State = { notes: AddressNotes; running: Step | null };

/** Changes the flat, notes and nickname of a saved address, or deletes it. Another street is another address. */
export class UpdateAddress extends React.Component<SceneProps<'updateAddress'>, State> {
  state: State = {
    notes: {
      unit: this.props.item.subpremise ?? '',
      notes: this.props.item.notes ?? '',
      name: this.props.item.name ?? '',
    },
    running: null,
  };

  private async run(running: Step, step: () => Promise<boolean>) {
    if (this.state.running) return;
    Keyboard.dismiss();
    this.setState({ running });
    if (await step()) this.props.close();
    else this.setState({ running: null });
  }

  private update = () => this.run('updating', () => updateAddress(this.props.item, this.state.notes));

  private delete = () => this.run('deleting', () => deleteAddress(this.props.item));

  render() {
    const { item, close } = this.props;
    const { notes, running } = this.state;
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

const styles = StyleSheet.create({
  streetBox: { paddingBottom: 0 },
  street: { minHeight: 72 },
  update: { marginTop: space.wide, marginHorizontal: 0 },
  delete: { height: touchSize, marginTop: space.large, alignItems: 'center', justifyContent: 'center' },
});
