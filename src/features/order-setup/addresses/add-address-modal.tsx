/*
 * Lets the customer search for a street address, takes it only if some site delivers there, and
 * answers the scene with that site and the address details. Pressing the street field swaps in the
 * search, and a chosen suggestion goes through `check`. That either raises an objection or fills
 * `accepted` and swaps the plain field back. Only then do the notes fields appear and Save become
 * possible. `save` joins the notes to the accepted details, stores them for a signed-in customer,
 * and closes the sheet before it answers.
 */
import React from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { DeliveryDetails } from '@/core/model/address';
import { positionOf } from '@/core/model/distance';
import { siteById } from '@/core/model/site';
import type { DeliveredAddress, SceneProps } from '@/core/navigation/scenes';
import { type AddressNotes, completedAddress, ownUnit, withUnit } from '@/core/setup/addresses';
import { saveAddress } from '@/core/setup/saved-addresses';
import { devicePosition } from '@/core/sites/device-position';
import { nearestFirst } from '@/core/sites/nearest';
import { deliveringSite, readZonesAhead } from '@/core/sites/zones';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { serverClock } from '@/core/time/server-clock';
import type { Position } from '@/platform/location/contract';
import { Busy, ErrorText, Field } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, column, space } from '@/ui/look';
import { easeNextLayout } from '@/ui/motion/layout';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { AddressValidator, type Objection, streetLabel } from './address-search';
import { addressFieldStyles, NotesFields, notSaved } from './notes-fields';

/**
 * The first site stands in when none is selected. With no sites at all `site` is undefined, and
 * `renderStreet` then stays with the plain field because the search needs a site for its area.
 */
const connector = connect(({ sites, selectedStore, user }: AppState) => ({
  sites,
  site: siteById(sites, selectedStore) ?? sites.at(0),
  isSignedIn: Boolean(user),
}));

type Props = ConnectedProps<typeof connector> & SceneProps<'addAddressModal'>;

type State = {
  /**
   * Null until the device has answered. Until then the search looks around the site instead.
   */
  position: Position | null;
  /**
   * What is typed while the search is open; after `check` has accepted an address, its short form
   * without the unit.
   */
  street: string;
  showAddressSearch: boolean;
  objection: Objection | null;
  /** The address as the search gave it. */
  accepted: DeliveredAddress | null;
  notes: AddressNotes;
  saving: boolean;
  failed: boolean;
};

/** Finds an address that some site delivers to. That of a signed-in customer is also kept in their account. */
class AddAddressSheet extends React.Component<Props, State> {
  state: State = {
    position: null,
    street: '',
    showAddressSearch: false,
    objection: null,
    accepted: null,
    notes: { unit: '', notes: '', name: '' },
    saving: false,
    failed: false,
  };
  /**
   * Ended on unmount, so that work which was handed it is bound to the time this sheet is shown.
   */
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();

  componentDidMount() {
    // Not awaited: the customer can start typing before the position is known.
    void devicePosition().then((position) => this.setState({ position }));
    // Started on mount, ahead of the first address that `check` has to match to a site.
    readZonesAhead(this.props.sites, this.life);
  }

  componentWillUnmount() {
    this.life.end();
  }

  private check = (details: DeliveryDetails) => {
    // The search stays open with the hint under it, and Save is disabled for as long as it is
    // open.
    if (!details.containsStreetNumber) return this.setState({ objection: 'addressHasNoNumber' });
    // An address that is only kept for later is matched without a time. Otherwise the clock's
    // milliseconds become seconds, so 1,700,000,000,000 becomes 1,700,000,000.
    const now = this.props.forLater ? null : serverClock.now() / 1000;
    const site = deliveringSite(nearestFirst(this.props.sites, this.state.position), details, now);
    // Clearing `accepted` keeps an earlier address from being saved after a later choice was
    // refused.
    if (!site) return this.setState({ objection: 'noMatch', accepted: null });

    // The unit moves out of the street line into its own field, so that it isn't shown in both.
    const unit = ownUnit(details);
    // Has to come before the state change, because it is the next layout that gets eased.
    easeNextLayout();
    // Built on the newest notes: choosing another street replaces the unit but keeps the delivery
    // notes and nickname already typed.
    this.setState(({ notes }) => ({
      accepted: { site, details },
      street: withUnit(details.shortAddress ?? '', { from: unit, to: '' }),
      notes: { ...notes, unit },
      showAddressSearch: false,
      objection: null,
    }));
  };

  private save = async () => {
    const { accepted, notes, saving } = this.state;
    // A second press while the first save is running does nothing.
    if (!accepted || saving) return;
    Keyboard.dismiss();
    this.setState({ saving: true, failed: false });
    const completed = completedAddress(accepted.details, notes);
    // A guest's address gets a null id and involves no request, so only a signed-in customer can
    // end up in the failure branch.
    const details = this.props.isSignedIn ? await saveAddress(completed, notes.notes) : { ...completed, id: null };
    // The scene is answered once the sheet has closed, and `saving` stays true until then. After a
    // failure the address and notes are kept, so Save can be pressed again.
    if (details) this.sheet.current?.close(() => this.props.close({ site: accepted.site, details }));
    else this.setState({ saving: false, failed: true });
  };

  private renderStreet() {
    const { position, street, showAddressSearch, objection } = this.state;
    const { site } = this.props;
    if (showAddressSearch && site)
      return (
        <AddressValidator
          area={{ near: position ?? positionOf(site), country: site.country || 'au' }}
          value={street}
          objection={objection}
          onValueUpdate={(street) => this.setState({ street, objection: null })}
          onAddressValidationCheck={this.check}
        />
      );
    return (
      <Field
        keepLabel
        label={streetLabel}
        value={street}
        onPress={() => this.setState({ showAddressSearch: true })}
        after={<Icon name="search" size={18} color={colours.inkSoft} style={styles.sign} />}
        styles={street ? addressFieldStyles() : { input: themed('address_modal,input,placeholder,text') }}
      />
    );
  }

  render() {
    const { showAddressSearch, accepted, notes, saving, failed } = this.state;
    const { isSignedIn, close } = this.props;
    return (
      // As high as it can be, so that the field stays where it is while suggestions come and go.
      <Sheet ref={this.sheet} onClosed={() => close()} closeButton tall>
        <Sheet.Title style={themed(['content_modal,title_text', 'address_modal,title,text'])}>New address</Sheet.Title>
        <Sheet.Body contentContainerStyle={styles.form}>
          {this.renderStreet()}
          {accepted && !showAddressSearch && (
            <NotesFields values={notes} onChange={(notes) => this.setState({ notes })} unitOnly={!isSignedIn} />
          )}
          {saving && <Busy />}
        </Sheet.Body>
        <ErrorText style={styles.failure}>{failed && notSaved}</ErrorText>
        <Sheet.Action
          title="Save"
          disabled={!accepted || showAddressSearch}
          loading={saving && isSignedIn}
          onPress={this.save}
        />
      </Sheet>
    );
  }
}

export const AddAddressModal = connector(AddAddressSheet);

/**
 * Declared below the class that uses it; this works because the styles are first read when
 * rendering, after the module has loaded.
 */
const styles = StyleSheet.create({
  form: { ...column, paddingTop: space.large, paddingHorizontal: space.wide },
  failure: { marginHorizontal: space.wide, textAlign: 'center' },
  sign: { marginRight: space.large },
});
