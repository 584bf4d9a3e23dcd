import names from 'countries-list/minimal/countries.en.min.json';
import {
  type CountryCode,
  getCountries,
  getCountryCallingCode,
  isSupportedCountry,
  parsePhoneNumberFromString,
} from 'libphonenumber-js';
import type { Site } from '@/core/model/site';

/** Two letters, and what is dialled from abroad: "AU" and "+61". */
export type Dialling = { countryCode: string; dialCode: string };

export type Country = Dialling & { name: string; flag: string };

const australia = '+61';

const diallingOf = (countryCode: string): Dialling => ({
  countryCode,
  dialCode: isSupportedCountry(countryCode) ? `+${getCountryCallingCode(countryCode)}` : australia,
});

export const diallingAt = (site: Pick<Site, 'country'> | undefined) => diallingOf(site?.country?.toUpperCase() || 'AU');

/** Unicode draws a flag from its own forms of the country's two letters. */
const flagOf = (code: string) => String.fromCodePoint(...[...code].map((letter) => letter.charCodeAt(0) + 0x1f1a5));

const withoutAccents = (text: string) => text.normalize('NFD').replace(/[\u0300-\u036f]/g, '');

const countries: Country[] = getCountries()
  .map((code) => ({ ...diallingOf(code), name: names[code], flag: flagOf(code) }))
  .sort((a, b) => (withoutAccents(a.name) < withoutAccents(b.name) ? -1 : 1));

export function searchCountries(text: string) {
  const wanted = withoutAccents(text.toLowerCase());
  return countries.filter(
    ({ dialCode, name }) => dialCode.includes(wanted) || withoutAccents(name.toLowerCase()).includes(wanted),
  );
}

const digitsOf = (text: string) => text.replace(/\D/g, '');

/** What a field beside a dial code holds of a typed number. */
export const besideDialCode = (typed: string, { dialCode }: Dialling) =>
  typed.replace(/\s/g, '').replace(dialCode, '').replace('(', '').replace(')', '');

/** One number, as a code is texted to it and as customers' records hold it. */
export type PhoneNumber = {
  international: string;
  /** Digits alone where it is of the store's country; any other has its "+", since two countries can share digits. */
  stored: string;
  /** What records may hold that were made by an earlier version, or at a store in another country. */
  alsoStored: string[];
};

/** Null where the text is no number that can get a text message. `home` is how the selected store's country dials. */
export function readNumber(typed: string, dialling: Dialling, home: Dialling): PhoneNumber | null {
  const parsed = parsePhoneNumberFromString(typed, dialling.countryCode as CountryCode);
  if (!parsed?.isValid() || parsed.ext) return null;
  const { number: international, nationalNumber } = parsed;
  if (`+${parsed.countryCallingCode}` !== home.dialCode)
    return { international, stored: international, alsoStored: [] };
  const stored = digitsOf(parsed.formatNational());
  const wasStoredAsTyped = [stored, nationalNumber].includes(digitsOf(typed));
  const others = new Set([nationalNumber, international, ...(wasStoredAsTyped ? [typed] : [])]);
  others.delete(stored);
  return { international, stored, alsoStored: [...others] };
}
