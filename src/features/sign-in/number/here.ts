import { selectedSite } from '@/core/catalogue/site';
import { type Dialling, diallingAt, readNumber } from '@/core/contact/phone-number';

/** How the selected store's country dials. */
export const diallingHere = () => diallingAt(selectedSite());

export const readNumberHere = (typed: string, dialling: Dialling) => readNumber(typed, dialling, diallingHere());
