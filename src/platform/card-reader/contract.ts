import type { ReactElement } from 'react';

export type CardReaderProviderProps = {
  /** Gives the card reader a token whenever it needs one; nothing where there is none. */
  fetchToken: () => Promise<string | undefined>;
  children: ReactElement;
};

/** Asks for what a card reader needs of the device: its location, then its Bluetooth. */
export type AskReaderPermissions = () => Promise<'granted' | 'no-location' | 'no-bluetooth'>;
