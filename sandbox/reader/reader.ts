/*
 * Plays a card reader that the app drives step by step: discover, connect, look up an intent,
 * collect a card, process the payment. Each step checks the state that earlier ones left, waits on
 * timers scaled by `pace`, and reports through `tell` or fails with a refusal. `card` decides how
 * a payment goes, and tapping, plugging and unplugging can cut in at any wait. Charges land in the
 * shared records, so a payment's outcome can still be asked for after an error.
 */
import { Lifetime } from '@/core/lifetime/lifetime';
import type { CardReader, ReaderEvent, ReaderIntent } from '@/platform/card-reader/contract';
import { charge, chargeWith } from '../providers/charges';
import type { Records } from '../records';
import { Refusal } from '../refusal';

/** What happens when the reader asks for a card. */
export const cards = ['approved', 'declined', 'removed', 'unanswered', 'slow', 'unplugged', 'none'] as const;

/**
 * The only reader there is; connecting with another serial number fails as out of reach.
 */
export const theReader: CardReader = {
  serialNumber: 'STRM26138003393',
  label: 'Front counter',
  deviceType: 'stripeM2',
};

const failure = (detail: string) => new Refusal('READER_ERROR', detail);

/** A kiosk's card reader with its service. Like a real one it goes on while the app starts anew. */
export class Reader {
  card: (typeof cards)[number] = 'approved';
  /** Milliseconds that a step takes: a search, a tap, an authorisation. */
  pace = 1200;
  /**
   * Holds the timers of steps, taps and reconnecting, so that switching off ends them together.
   */
  private life = new Lifetime();
  private isPlugged = true;
  /**
   * `reconnecting` still counts as linked: `initialise` returns the reader, and a new search or
   * connection is refused.
   */
  private link: 'none' | 'connected' | 'reconnecting' = 'none';
  private hasUpdate = false;
  /**
   * While this is set, neither an update nor a collection can start.
   */
  private busyWith?: 'Updating' | 'Authorising';
  /**
   * Has a lifetime of its own, so ending a search leaves the other timers alone.
   */
  private search?: Lifetime;
  /**
   * `end` settles the promise that `collect` returned: rejected with a fault, resolved without
   * one.
   */
  private collecting?: { id: string; end: (fault?: string) => void };
  /** The intent whose card was read. */
  private collected?: string;
  private stopReconnecting = () => {};

  constructor(
    private records: Records,
    private tell: (event: ReaderEvent) => void,
  ) {}

  /**
   * The pace is read when the wait begins, so a change counts from the next step on.
   */
  private steps = (count: number) => new Promise<void>((resolve) => this.life.after(count * this.pace, resolve));

  /**
   * Work in progress wins over waiting for a card, and that over the state of the link.
   */
  state() {
    const due = this.collecting && this.records.paymentTokens[this.collecting.id]?.amount;
    const idle = !this.isPlugged ? 'Unplugged' : this.link === 'connected' ? 'Connected' : 'Plugged in, not connected';
    return { card: this.card, doing: this.busyWith ?? (due ? `Waiting for a card: $${due.toFixed(2)}` : idle) };
  }

  // What the app asks.

  initialise = () => (this.link === 'none' ? undefined : theReader);

  discover() {
    if (this.search && !this.search.ended) throw failure('A search for readers is already running.');
    if (this.link !== 'none') throw failure('A reader is already connected.');
    const search = new Lifetime();
    this.search = search;
    // An unplugged reader doesn't end the search; once plugged in, it turns up at the next
    // interval.
    search.every(this.pace, () => this.isPlugged && this.tell({ type: 'discovered', readers: [theReader] }));
    return new Promise<void>((resolve) => search.add(resolve));
  }

  cancelDiscover = () => this.search?.end();

  /**
   * With an update waiting, connecting takes five steps: one here and four in `update`, 6 seconds
   * at the usual pace.
   */
  async connect(serialNumber: string, locationId: string) {
    if (this.link !== 'none') throw failure('A reader is already connected.');
    if (!locationId) throw failure('A reader needs a location.');
    await this.steps(1);
    if (this.hasUpdate) await this.update();
    // Checked after the waits, since the reader may have been unplugged meanwhile.
    if (!this.isPlugged || serialNumber !== theReader.serialNumber) throw failure("The reader can't be reached.");
    this.link = 'connected';
    this.cancelDiscover();
  }

  async update() {
    if (this.busyWith || this.collecting) throw failure('The reader is busy.');
    this.busyWith = 'Updating';
    for (const progress of [0, 0.25, 0.5, 0.75]) {
      this.tell({ type: 'updating', progress });
      await this.steps(1);
    }
    this.hasUpdate = false;
    this.busyWith = undefined;
    this.tell({ type: 'update-finished' });
  }

  intent(clientSecret: string): ReaderIntent {
    const id = clientSecret.replace(/_secret$/, '');
    if (!this.records.paymentTokens[id]) throw failure('There is no such payment.');
    // The status comes from the recorded charge, not from the reader's memory, so it also tells of
    // a payment whose processing ended in an error.
    return { id, status: chargeWith(this.records, id) ? 'approved' : 'open' };
  }

  collect(id: string) {
    if (this.link !== 'connected') throw failure('No reader is connected.');
    if (this.busyWith || this.collecting) throw failure('The reader is busy.');
    if (chargeWith(this.records, id)) throw failure('This payment was approved already.');
    this.tell({ type: 'waiting-for-card' });
    // After two steps the card acts by itself. With `none` nothing happens, and the collection
    // waits for `tap`, a cancellation or unplugging.
    const stop = this.life.after(2 * this.pace, () => {
      if (this.card === 'removed') this.collecting?.end('The card was removed too early.');
      else if (this.card !== 'none') this.tap();
    });
    return new Promise<void>((resolve, reject) => {
      const end = (fault?: string) => {
        // Without this, the timer of a collection that ended early could end the next one.
        stop();
        this.collecting = undefined;
        // A fault also forgets a card read earlier.
        this.collected = fault ? undefined : id;
        if (fault) reject(failure(fault));
        else resolve();
      };
      // Set before `collect` returns, so a second call at once finds the reader busy.
      this.collecting = { id, end };
    });
  }

  cancelCollect = () => this.collecting?.end('The payment was cancelled.');

  async process(id: string) {
    // The card is noted before the wait, so changing it meanwhile doesn't alter this payment. One
    // reading serves one attempt: after a decline the card must be collected again.
    const { card, collected } = this;
    this.collected = undefined;
    if (collected !== id) throw failure('No card was read for this payment.');
    this.busyWith = 'Authorising';
    // A slow card takes 37.5 × 1200 milliseconds, which is 45 seconds.
    await this.steps(card === 'slow' ? 37.5 : 1);
    this.busyWith = undefined;
    if (card === 'declined') throw failure('Your card was declined.');
    // The charge comes before the failures below: with `unplugged` and `unanswered` the money is
    // taken though the app gets an error, and `intent` then says `approved`.
    charge(this.records, { token: id, by: 'reader', amount: this.records.paymentTokens[id]?.amount ?? 0 });
    if (card === 'unplugged') this.unplug();
    if (card === 'unanswered' || !this.isPlugged) throw failure("The card reader doesn't answer.");
  }

  // What people do to it.

  tap = () => this.collecting?.end();

  unplug() {
    this.isPlugged = false;
    this.collecting?.end('The reader was disconnected.');
    // A reader that is already reconnecting stops here, so unplugging it twice starts no second
    // timer.
    if (this.link !== 'connected') return;
    this.link = 'reconnecting';
    this.tell({ type: 'reconnect-started' });
    this.stopReconnecting = this.life.after(4 * this.pace, () => {
      this.link = 'none';
      this.tell({ type: 'reconnect-failed' });
      this.tell({ type: 'disconnected', unexpected: true });
    });
  }

  plug() {
    this.isPlugged = true;
    if (this.link !== 'reconnecting') return;
    // The timer has to stop, or it would cut the restored link when the four steps are over.
    this.stopReconnecting();
    this.link = 'connected';
    this.tell({ type: 'reconnect-succeeded' });
  }

  /**
   * Without a connection the offer is only remembered, and the next `connect` installs it.
   */
  offerUpdate() {
    this.hasUpdate = true;
    if (this.link === 'connected') this.tell({ type: 'update-available' });
  }

  switchOff() {
    this.cancelDiscover();
    // Ended with a fault, so whoever waits for a card gets an error and doesn't wait for ever.
    this.cancelCollect();
    this.life.end();
    if (this.link !== 'none') this.tell({ type: 'disconnected', unexpected: true });
  }
}
