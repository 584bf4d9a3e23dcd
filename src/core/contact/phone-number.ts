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

/** What a field beside a dial code holds of a typed number. */
export const besideDialCode = (typed: string, { dialCode }: Dialling) =>
  typed.replace(/\s/g, '').replace(dialCode, '').replace('(', '').replace(')', '');

/** One number, as the backend keeps it and as a code is texted to it. */
export type PhoneNumber = { local: string; international: string };

/** Null where the text is no valid number. An Australian mobile has its 0, as everywhere else in the app. */
export function readNumber(text: string, { countryCode, dialCode }: Dialling): PhoneNumber | null {
  const parsed = parsePhoneNumberFromString(text, countryCode as CountryCode);
  if (!parsed?.isValid()) return null;
  const lacksZero = dialCode === australia && /^4\d{8}$/.test(text);
  return { local: lacksZero ? `0${text}` : text, international: parsed.number };
}

/** The forms in which a record may hold the number: older ones lack the 0 of an Australian mobile. */
export const storedForms = ({ local, international }: PhoneNumber) =>
  international.startsWith(australia) && local.startsWith('04') ? [local, local.slice(1)] : [local];
