import type { ReactElement } from 'react';

export type CardReaderProviderProps = {
  /** Gives the card reader a token whenever it needs one; nothing where there is none. */
  fetchToken: () => Promise<string | undefined>;
  children: ReactElement;
};

/** Asks for what a card reader needs of the device: its location, then its Bluetooth. */
export type AskReaderPermissions = () => Promise<'granted' | 'no-location' | 'no-bluetooth'>;

/** It goes back to the service as it came. */
export type CardReader = { serialNumber: string; label?: string; deviceType: string };

/** A payment as the provider knows it now. "pending": it hasn't decided yet. */
export type ReaderIntent = { id: string; status: 'open' | 'pending' | 'approved' | 'cancelled' };

export type ReaderEvent =
  | { type: 'discovered'; readers: CardReader[] }
  | { type: 'disconnected'; unexpected: boolean }
  /** The service's own tries, after a reader was lost. */
  | { type: 'reconnect-started' | 'reconnect-succeeded' | 'reconnect-failed' }
  | { type: 'update-available' | 'update-finished' }
  /** From 0 to 1. */
  | { type: 'updating'; progress: number }
  /** Again after a card that was taken away too early. */
  | { type: 'waiting-for-card' };

/** The card readers on USB. It outlives a restart of the app. What fails rejects, with a message for people. */
export interface CardReaders {
  /** Before all else. Answers the reader that is still connected. */
  initialise(): Promise<CardReader | undefined>;
  /** Runs until it is cancelled or a reader connects. Only one runs at a time. */
  discover(): Promise<void>;
  cancelDiscover(): Promise<void>;
  connectUsb(reader: CardReader, locationId: string): Promise<void>;
  installUpdate(): Promise<void>;
  retrieveIntent(clientSecret: string): Promise<ReaderIntent>;
  /** Waits for a card, and takes no money. */
  collect(intent: ReaderIntent): Promise<void>;
  cancelCollect(): Promise<void>;
  /** Takes the money from the collected card. A failure doesn't prove that it took none. */
  process(intent: ReaderIntent): Promise<void>;
  /** Answers how to stop. */
  listen(listener: (event: ReaderEvent) => void): () => void;
}
