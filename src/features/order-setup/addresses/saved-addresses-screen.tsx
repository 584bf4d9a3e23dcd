import { ScrollView } from 'react-native';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { FormScreen } from '@/ui/form';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { AddressList } from './address-list';
import { PageTop } from './page-top';

const connector = connect(({ user }: AppState) => ({ addresses: user ? user.addresses : undefined }));

/** The account's list of addresses, to edit and to add to. */
const SavedAddresses = ({ addresses, close }: ConnectedProps<typeof connector> & SceneProps<'savedAddresses'>) => (
  <FormScreen style={themed('saved_addresses,container')}>
    <PageTop
      title="Saved addresses"
      titleTheme="saved_addresses,title_text"
      pictureTheme="saved_addresses,close_button,image"
      onBack={() => close()}
    />
    <ScrollView>
      <AddressList
        addresses={addresses}
        onPress={(item) => navigation.open('updateAddress', { item })}
        onAdd={() => navigation.open('addAddressModal', { forLater: true })}
      />
    </ScrollView>
  </FormScreen>
);

export const SavedAddressesModal = connector(SavedAddresses);
