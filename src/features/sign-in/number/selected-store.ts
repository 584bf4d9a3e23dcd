/*
 * Reads typed phone numbers as the selected store's country dials, asking for that store on every
 * call so that a change of store counts at once.
 */
import { selectedSite } from '@/core/catalogue/site';
import { contactNumber, type Dialling, diallingAt, readNumber } from '@/core/contact/phone-number';
import { store } from '@/core/state/store';

/** How the selected store's country dials. */
export const diallingAtStore = () => diallingAt(selectedSite());

export const readNumberAtStore = (typed: string, dialling: Dialling) =>
  readNumber(typed, dialling, diallingAtStore(), store.getState().sites.map(diallingAt));

export const contactNumberAtStore = (typed: string) => contactNumber(typed, diallingAtStore());
