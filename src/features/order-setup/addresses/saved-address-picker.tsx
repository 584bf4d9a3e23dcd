/*
 * Lets the customer pick a saved address, or add one, and answers the scene with the address and a
 * site that delivers to it. A press on a row matches the address to a site at the present time;
 * without a match the sheet stays open and that row shows why. Every answer goes through `answer`,
 * which closes the sheet first.
 */
import React from 'react';
import type { SavedAddress } from '@/core/model/address';
import { sameId } from '@/core/model/id';
import { navigation } from '@/core/navigation';
import type { DeliveredAddress, SceneProps } from '@/core/navigation/scenes';
import { deliveryDetailsOf } from '@/core/setup/addresses';
import { devicePosition } from '@/core/sites/device-position';
import { nearestFirst } from '@/core/sites/nearest';
import { deliveringSite } from '@/core/sites/zones';
import type { AppState } from '@/core/state/app-state';
import { serverClock } from '@/core/time/server-clock';
import type { Position } from '@/platform/location/contract';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { AddressList } from './address-list';
import { hints } from './address-search';

const connector = connect(({ sites, user }: AppState) => ({ sites, addresses: user ? user.addresses : undefined }));

type Props = ConnectedProps<typeof connector> & SceneProps<'savedAddressesModal'>;

/** Asks which of the customer's addresses an order goes to. Only one that some site delivers to is taken. */
class SavedAddressPicker extends React.Component<Props, { outside: SavedAddress | null }> {
  /**
   * The address that was refused last. It is compared by identity with those in the list, so at
   * most one row shows the error.
   */
  state = { outside: null as SavedAddress | null };
  private sheet = React.createRef<SheetHandle>();
  /**
   * A plain field and not state, since nothing drawn depends on it. A choice made before the
   * device answers is matched with null.
   */
  private position: Position | null = null;

  async componentDidMount() {
    this.position = await devicePosition();
  }

  private isCurrent = ({ id }: SavedAddress) => sameId(this.props.current?.id, id);

  /**
   * Called without an address, it closes the sheet and reports no change.
   */
  private answer = (found?: DeliveredAddress) => this.sheet.current?.close(() => this.props.close(found));

  private choose = (address: SavedAddress) => {
    // The order already goes there, so it isn't matched to a site again.
    if (this.isCurrent(address)) return this.answer();
    const details = deliveryDetailsOf(address);
    // Ordered by nearness before matching, and with the time in seconds, just as the sheet for a
    // new address does.
    const site = deliveringSite(nearestFirst(this.props.sites, this.position), details, serverClock.now() / 1000);
    if (site) this.answer({ site, details });
    else this.setState({ outside: address });
  };

  private add = async () => {
    // That sheet has already matched the address to a site, so its answer is passed on as it is.
    // If it was closed without one, this picker stays open.
    const found = await navigation.ask('addAddressModal', {});
    if (found) this.answer(found);
  };

  render() {
    return (
      <Sheet ref={this.sheet} onClosed={() => this.props.close()} closeButton>
        <Sheet.Title>Your location</Sheet.Title>
        <Sheet.Body>
          <AddressList
            addresses={this.props.addresses}
            isChosen={this.isCurrent}
            errorOf={(address) => (address === this.state.outside ? hints.noMatch : null)}
            onPress={this.choose}
            onAdd={this.add}
          />
        </Sheet.Body>
      </Sheet>
    );
  }
}

export const SavedAddressesModal = connector(SavedAddressPicker);
