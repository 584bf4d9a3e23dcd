/*
 * Shows the account's saved addresses as a page: a row opens that address for editing, and the
 * last row opens the sheet for a new one. It passes `forLater`, so a new address is matched to a
 * site without regard to the present time.
 */
import { ScrollView } from 'react-native';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { PanelPage } from '@/ui/page';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { AddressList } from './address-list';

/**
 * Without a user the addresses are undefined, which the list draws as empty.
 */
const connector = connect(({ user }: AppState) => ({ addresses: user ? user.addresses : undefined }));

/** The account's list of addresses, to edit and to add to. */
const SavedAddresses = ({ addresses, close }: ConnectedProps<typeof connector> & SceneProps<'savedAddresses'>) => (
  <PanelPage title="Saved addresses" themes={themes} onBack={() => close()}>
    <ScrollView>
      <AddressList
        addresses={addresses}
        onPress={(item) => navigation.open('updateAddress', { item })}
        onAdd={() => navigation.open('addAddressModal', { forLater: true })}
      />
    </ScrollView>
  </PanelPage>
);

export const SavedAddressesModal = connector(SavedAddresses);

/**
 * Read when the page renders, by which time the module has loaded, so it can stand below the
 * component.
 */
const themes = {
  panel: ['saved_addresses,container'],
  title: ['saved_addresses,title_text'],
  backPicture: ['saved_addresses,close_button,image'],
};
