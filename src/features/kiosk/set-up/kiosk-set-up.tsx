/*
 * Leads the staff through a chain of steps: a chosen site opens the name sheet, a saved name opens
 * the reader list, and a registered reader ends in `leaveKiosk`. The map stays drawn underneath,
 * and the single `sheet` value keeps the two sheets from showing together. `isSaved` carries the
 * outcome of saving on to the closing of the name sheet. Failures to save, to reach a reader or to
 * register go through `fail`, which closes the sheet and shows the error over the map.
 */
import React from 'react';
import { chooseSite } from '@/core/catalogue/site';
import {
  discoverReaders,
  endSearch,
  initialiseReader,
  reader,
  readerFault,
  takeConnected,
} from '@/core/kiosk/card-reader';
import { connectPaymentTerminal, saveKiosk } from '@/core/kiosk/registration';
import { leaveKiosk } from '@/core/kiosk/session';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { Site } from '@/core/model/site';
import { withLoader } from '@/core/navigation/loader';
import { NameSheet } from '@/features/kiosk/name-sheet';
import { StoreSelectorMapView } from '@/features/order-setup/sites/store-selector-map-view';
import type { CardReader } from '@/platform/card-reader/contract';
import { NewErrorModal } from '@/ui/sheet';
import { ReaderListModal } from './reader-list-modal';

type State = { sheet: 'name' | 'readers' | null; error: string | null };

const notSaved = 'Failed to save kiosk data';

/** The staff's set-up: choose the kiosk's site, name the kiosk, pair its card reader. An error leads back to the site. */
export class KioskSetUp extends React.Component<object, State> {
  state: State = { sheet: null, error: null };
  private life = new Lifetime();
  /**
   * Not in the state, since nothing drawn depends on it.
   */
  private isSaved = false;

  componentWillUnmount() {
    this.life.end();
  }

  private fail = (error: string) => this.setState({ sheet: null, error });

  private onChangeSite = async (site: Site) => {
    await chooseSite(site, { settles: true, fetchesMenu: true });
    // Forgets an earlier save, so that closing the name sheet without saving doesn't lead on to
    // the readers.
    this.isSaved = false;
    this.setState({ sheet: 'name' });
  };

  private onSaveKiosk = async (name: string) => {
    this.isSaved = await saveKiosk(name);
    if (!this.isSaved) this.fail(notSaved);
  };

  private afterName = async () => {
    // `setState` merges, so an error that `fail` has set stays up.
    this.setState({ sheet: null });
    if (!this.isSaved) return;
    try {
      await initialiseReader();
      // The screen may have been unmounted during the wait; then no search may begin.
      if (this.life.ended) return;
      this.setState({ sheet: 'readers' });
      // The service refuses to search while a reader is connected.
      if (!reader.get().connected && !(await takeConnected())) await discoverReaders();
    } catch (cause) {
      // Catches a failed start, takeover or search alike, and closes the list if it was open.
      this.fail(readerFault(cause));
    }
  };

  private afterReaders = () => {
    this.setState({ sheet: null });
    void endSearch();
  };

  private onConnectPaymentTerminal = async (connected: CardReader) => {
    // Closes the list and ends the search before the registration begins.
    this.afterReaders();
    const isRegistered = await withLoader(() => connectPaymentTerminal(connected));
    if (this.life.ended) return;
    if (isRegistered) leaveKiosk();
    else this.fail(notSaved);
  };

  render() {
    const { sheet, error } = this.state;
    return (
      <>
        <StoreSelectorMapView onChangeSite={this.onChangeSite} />
        {sheet === 'name' && (
          <NameSheet
            title="Create your kiosk"
            text="Let’s set up your kiosk!"
            placeholder="Kiosk Name..."
            button="Create Kiosk"
            onSave={this.onSaveKiosk}
            onClosed={this.afterName}
          />
        )}
        {sheet === 'readers' && (
          <ReaderListModal onConnectPaymentTerminal={this.onConnectPaymentTerminal} closeModal={this.afterReaders} />
        )}
        {error && (
          <NewErrorModal error={{ title: 'Error', message: error }} onDismiss={() => this.setState({ error: null })} />
        )}
      </>
    );
  }
}
