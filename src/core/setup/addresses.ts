import type { DeliveryDetails, SavedAddress } from '@/core/model/address';
import { positionOf } from '@/core/model/distance';

/** What the customer adds to a street address, as typed. */
export type AddressNotes = { unit: string; notes: string; name: string };

export const deliveryDetailsOf = (saved: SavedAddress): DeliveryDetails => {
  const { latitude, longitude } = positionOf(saved);
  return {
    id: saved.id,
    name: saved.name ?? '',
    subpremise: saved.subpremise,
    shortAddress: saved.short_address,
    address: saved.address,
    coords: { lat: latitude, lng: longitude },
    containsStreetNumber: true,
    place_id: saved.place_id,
  };
};

/** An address in two lines: its nickname above all of it, or its street above the rest. */
export const addressLines = ({ name, shortAddress = '', address = '' }: DeliveryDetails) =>
  name
    ? { title: name, detail: address }
    : { title: shortAddress, detail: shortAddress ? address.replace(`${shortAddress}, `, '') : address };

/** Puts another unit in the place of the one that the text has, or in front where it has none: 5/12 High St. */
export function withUnit(text: string, { from = '', to }: { from?: string; to: string }) {
  // Some places name their unit in words, "Shop 3, 12 High St": left as it is, it needs no number in front.
  if (from === to) return text;
  const prefix = to && `${to}/`;
  if (from && text.includes(`${from}/`)) return text.replace(`${from}/`, () => prefix);
  // In the US it follows the street, "12 High St #5, Portland", and would stay there beside the new one.
  const ending = ` #${from}`;
  const parts = text.split(', ').map((part) => (part.endsWith(ending) ? part.slice(0, -ending.length) : part));
  return prefix + parts.join(', ');
}

/** The unit that a searched address names by itself. */
export function ownUnit({ addressComponents: [first] = [] }: DeliveryDetails) {
  return first?.types.includes('subpremise') ? first.long_name : '';
}

/** A searched address with the customer's unit and nickname. */
export function completedAddress(found: DeliveryDetails, { unit, name }: AddressNotes): DeliveryDetails {
  const change = { from: ownUnit(found), to: unit.trim() };
  const rewritten = (text = '') => withUnit(text, change);
  return {
    ...found,
    address: rewritten(found.address),
    shortAddress: rewritten(found.shortAddress),
    subpremise: change.to,
    name: name.trim(),
  };
}

/** What the backend is told of an edited address. */
export function editedAddress(saved: SavedAddress, { unit, notes, name }: AddressNotes) {
  const change = { from: saved.subpremise, to: unit.trim() };
  return {
    id: saved.id,
    address: withUnit(saved.address, change),
    short_address: withUnit(saved.short_address || saved.address, change),
    subpremise: change.to,
    name: name.trim(),
    notes: notes.trim(),
  };
}
