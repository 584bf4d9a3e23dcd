/*
 * Reads typed phone numbers by the dialling of the selected store, looked up anew at each call.
 */
import { selectedSite } from '@/core/catalogue/site';
import { contactNumber, type Dialling, diallingAt, readNumber } from '@/core/contact/phone-number';
import { store } from '@/core/state/store';

/** How the selected store's country dials. */
export const diallingHere = () => diallingAt(selectedSite());

/**
 * Also passes the diallings of all sites.
 */
export const readNumberHere = (typed: string, dialling: Dialling) =>
  readNumber(typed, dialling, diallingHere(), store.getState().sites.map(diallingAt));

export const contactNumberHere = (typed: string) => contactNumber(typed, diallingHere());
