import type { ReactElement } from 'react';

export type CardReaderProviderProps = {
  /** Fetches a connection token from the backend for the card reader's service; undefined if that failed. */
  fetchToken: () => Promise<string | undefined>;
  children: ReactElement;
};

/** Asks for the device permissions that the card reader's service needs: location, then Bluetooth. */
export type AskReaderPermissions = () => Promise<'granted' | 'no-location' | 'no-bluetooth'>;

/** A reader as the service reports it. Connecting hands back the whole record, with fields that aren't named here. */
export type CardReader = { serialNumber: string; label?: string; deviceType: string };

/** A payment's status at the provider. "pending": the provider hasn't approved or refused it yet. */
export type ReaderIntent = { id: string; status: 'open' | 'pending' | 'approved' | 'cancelled' };

export type ReaderEvent =
  | { type: 'discovered'; readers: CardReader[] }
  | { type: 'disconnected'; unexpected: boolean }
  /** The service reconnects a lost reader by itself. */
  | { type: 'reconnect-started' | 'reconnect-succeeded' | 'reconnect-failed' }
  | { type: 'update-available' | 'update-finished' }
  /** From 0 to 1. */
  | { type: 'updating'; progress: number }
  /** The reader waits for a card. It does so again when a card was taken away too early. */
  | { type: 'waiting-for-card' };

/**
 * The service for card readers on USB. It keeps running when the app restarts its JavaScript. A failure rejects with a
 * message that can be shown.
 */
export interface CardReaders {
  /** Must come first. Returns the reader that is still connected, as after a restart. */
  initialise(): Promise<CardReader | undefined>;
  /** The connected reader, which may have connected since then: a restart of the app doesn't stop a connection. */
  connected(): Promise<CardReader | undefined>;
  /** Searches until it is cancelled or a reader connects. Only one search can run at a time. */
  discover(): Promise<void>;
  cancelDiscover(): Promise<void>;
  connectUsb(reader: CardReader, locationId: string): Promise<void>;
  installUpdate(): Promise<void>;
  retrieveIntent(clientSecret: string): Promise<ReaderIntent>;
  /** Waits for a card and reads it. No money is taken yet. */
  collect(intent: ReaderIntent): Promise<void>;
  cancelCollect(): Promise<void>;
  /** Charges the card that was read. After a failure the charge may still have gone through. */
  process(intent: ReaderIntent): Promise<void>;
  /** Returns the function that stops listening. */
  listen(listener: (event: ReaderEvent) => void): () => void;
}
