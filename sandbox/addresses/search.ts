import { userDistanceFromStore } from '@/core/model/distance';
import type { Position } from '@/platform/location/contract';
import type { Place, Suggestion } from '@/platform/places';
import { landmarks, type Street, streets } from './streets';

/** A whole street, a house in it, a unit of that house, or a landmark at it. */
export type Address = { street: Street; number?: number; unit?: string; landmark?: string };

const countryNames = { AU: 'Australia', US: 'USA' };

function whereIs({ street: { from, to, last }, number = last / 2 }: Address): Position {
  const along = (start: number, end: number) => Number((start + ((end - start) * number) / last).toFixed(6));
  return { latitude: along(from.latitude, to.latitude), longitude: along(from.longitude, to.longitude) };
}

const wordsOf = (text: string): string[] => text.toLowerCase().match(/[a-z0-9]+/g) ?? [];

const spelledOut: Record<string, string> = { rd: 'road', tce: 'terrace', pde: 'parade' };

/** Every word that was typed begins a word of the text. */
const fits = (typed: string[], text: string) =>
  typed.every((word) => wordsOf(text).some((each) => each.startsWith(word) || each === spelledOut[word]));

const streetText = ({ name, suburb }: Street) =>
  `${name} ${suburb.name} ${suburb.state} ${suburb.postcode} ${countryNames[suburb.country]}`;

/** What a text such as "5/88 devon" may mean, the nearest first. */
export function findAddresses(text: string, { country, near }: { country?: string; near?: Position } = {}): Address[] {
  const [, unit, digits, rest = ''] = text.trim().match(/^(?:(?:(\w+)\s*\/\s*)?(\d+)\b)?(.*)/) ?? [];
  const number = digits ? Number(digits) : undefined;
  const typed = wordsOf(rest);
  if (number === undefined && typed.length === 0) return [];

  const houses = streets
    .filter((street) => number === undefined || (number >= 1 && number <= street.last))
    .filter((street) => fits(typed, streetText(street)))
    .map((street): Address => ({ street, number, unit }));
  const named = landmarks
    .filter(({ name }) => number === undefined && fits(typed, name))
    .flatMap(({ name, ...at }) =>
      streets
        .filter((street) => street.name === at.street)
        .map((street) => ({ street, number: at.number, landmark: name })),
    );
  const distance = (address: Address) => (near ? userDistanceFromStore(near, whereIs(address)) : 0);
  return [...houses, ...named]
    .filter(({ street }) => !country || street.suburb.country.toLowerCase() === country)
    .sort((a, b) => distance(a) - distance(b));
}

const placeId = ({ street, number = 0, unit = '', landmark = '' }: Address) =>
  ['sandbox', streets.indexOf(street), number, unit, landmark].join('-');

export function addressWithId(id: string): Address | undefined {
  const [, index, number, unit, landmark] = id.split('-');
  const street = streets[Number(index)];
  return street && { street, number: Number(number) || undefined, unit, landmark };
}

const house = ({ number, unit }: Address) => [unit, number].filter(Boolean).join('/');

const streetLine = (address: Address) => `${house(address)} ${address.street.name}`.trim();

export function suggestionOf(address: Address): Suggestion {
  const { name, state, country } = address.street.suburb;
  const terms = address.landmark ? [address.landmark] : [house(address), address.street.name].filter(Boolean);
  return {
    place_id: placeId(address),
    structured_formatting: { main_text: terms.join(' '), secondary_text: `${name} ${state}, ${countryNames[country]}` },
    terms: [...terms, name, state, countryNames[country]].map((value) => ({ value })),
  };
}

export function placeOf(address: Address): Place {
  const { street, number, unit, landmark } = address;
  const { name, state, postcode, country } = street.suburb;
  const { latitude: lat, longitude: lng } = whereIs(address);
  const parts = { subpremise: unit, street_number: number, route: street.name, locality: name, postal_code: postcode };
  return {
    formatted_address: `${streetLine(address)}, ${name} ${state} ${postcode}, ${countryNames[country]}`,
    name: landmark || streetLine(address),
    address_components: Object.entries(parts)
      .filter(([, value]) => value)
      .map(([type, value]) => ({ long_name: String(value), types: [type] })),
    geometry: { location: { lat, lng } },
    types: [landmark ? 'establishment' : unit ? 'subpremise' : number ? 'street_address' : 'route'],
  };
}
