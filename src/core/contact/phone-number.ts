import names from 'countries-list/minimal/countries.en.min.json';
import {
  type CountryCode,
  getCountries,
  getCountryCallingCode,
  isSupportedCountry,
  parsePhoneNumberFromString,
} from 'libphonenumber-js';
import { countryOf, type Site } from '@/core/model/site';
import { device } from '@/platform/device';

/** Two letters, and what is dialled from abroad: "AU" and "+61". */
export type Dialling = { countryCode: string; dialCode: string };

export type Country = Dialling & { name: string; flag: string };

const australia = '+61';

const diallingOf = (countryCode: string): Dialling => ({
  countryCode,
  dialCode: isSupportedCountry(countryCode) ? `+${getCountryCallingCode(countryCode)}` : australia,
});

export const diallingAt = (site: Pick<Site, 'country'> | undefined) => diallingOf(countryOf(site));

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

const isValidIn = (digits: string, { countryCode }: Dialling) =>
  parsePhoneNumberFromString(digits, countryCode as CountryCode)?.isValid() === true;

/** How mobile numbers are dialled where that is plain. Elsewhere the library's rule for the country's numbers judges. */
const mobiles: Record<string, RegExp> = { [australia]: /^04\d{8}$/, '+1': /^[2-9]\d{9}$/, '+44': /^0?7\d{9}$/ };

/**
 * Null where the text is no number, or is known to get no text messages. `home` is how the selected store's country
 * dials, and `stores` how those of the brand's other stores do.
 */
export function readNumber(
  typed: string,
  dialling: Dialling,
  home: Dialling,
  stores: Dialling[] = [],
): PhoneNumber | null {
  const parsed = parsePhoneNumberFromString(typed, dialling.countryCode as CountryCode);
  if (!parsed?.isValid() || parsed.ext) return null;
  const { number: international, nationalNumber } = parsed;
  const stored = digitsOf(parsed.formatNational());
  if (mobiles[`+${parsed.countryCallingCode}`]?.test(stored) === false) return null;
  const local = [...new Set([stored, nationalNumber])];
  const isOwn = ({ dialCode }: Dialling) => dialCode === `+${parsed.countryCallingCode}`;
  if (!isOwn(home)) {
    // At a store in its own country it was stored as it is dialled there; elsewhere these digits may be another's.
    const others = [home, ...stores].filter((each) => !isOwn(each));
    const isUnique = (digits: string) => stores.some(isOwn) && !others.some((each) => isValidIn(digits, each));
    return { international, stored: international, alsoStored: local.filter(isUnique) };
  }
  const wasStoredAsTyped = local.includes(digitsOf(typed));
  const others = new Set([nationalNumber, international, ...(wasStoredAsTyped ? [typed] : [])]);
  others.delete(stored);
  return { international, stored, alsoStored: [...others] };
}

/** Where a code needn't arrive, a number may be newer than the list of those that are in use, or an example's. */
const mayBeNumber = (digits: string, { dialCode }: Dialling) => mobiles[dialCode]?.test(digits) ?? false;

/**
 * What orders and records hold of a number to call; null where the text is none. A device fills in its owner's as their
 * own country writes it.
 */
export function contactNumber(typed: string, home: Dialling): string | null {
  const number = readNumber(typed, home, home) ?? readNumber(typed, diallingAt(device), home);
  if (number) return number.stored;
  const digits = digitsOf(typed.replace(home.dialCode, home.dialCode === australia ? '0' : ''));
  return mayBeNumber(digits, home) ? digits : null;
}
