import validator from 'card-validator';

/** A card as its fields show it. It lives there and in the requests to its provider, and nowhere else. */
export type TypedCard = { number: string; expiry: string; code: string };

export type CardField = keyof TypedCard;

export const emptyCard: TypedCard = { number: '', expiry: '', code: '' };

export const digitsOf = (text: string) => text.replace(/\D/g, '');

/** What the number says of its card so far. */
export function kindOf(number: string) {
  const { card } = validator.number(digitsOf(number));
  return {
    brand: card?.niceType,
    gaps: card?.gaps ?? [],
    /** With the spaces. */
    numberLength: card?.type === 'american-express' ? 17 : 19,
    codeName: card?.code.name ?? 'CVV',
    codeSize: card?.code.size,
  };
}

function groupedNumber(text: string) {
  const { gaps, numberLength } = kindOf(text);
  const grouped = [...digitsOf(text)].map((digit, place) => (gaps.includes(place) ? ` ${digit}` : digit));
  return grouped.join('').slice(0, numberLength).trimEnd();
}

function partedExpiry(text: string) {
  // Auto-fill, and some people, write April as "4/".
  const digits = digitsOf(text.replace(/^\s*([1-9])\//, '0$1')).slice(0, 6);
  return digits.length > 2 ? `${digits.slice(0, 2)} / ${digits.slice(2)}` : digits;
}

/** What a field shows once a text was typed or pasted into it. */
export const formatted: Record<CardField, (text: string) => string> = {
  number: groupedNumber,
  expiry: partedExpiry,
  code: (text) => digitsOf(text).slice(0, 4),
};

/** "open": not valid yet, but more digits can make it so. */
export type Verdict = 'valid' | 'open' | 'wrong';

const verdict = ({ isValid, isPotentiallyValid }: { isValid: boolean; isPotentiallyValid: boolean }): Verdict => {
  if (isValid) return 'valid';
  return isPotentiallyValid ? 'open' : 'wrong';
};

export function judgeExpiry(expiry: string): Verdict {
  const [month = '', year = ''] = expiry.split('/').map(digitsOf);
  return verdict(validator.expirationDate({ month, year }));
}

export function judge(card: TypedCard, field: CardField): Verdict {
  if (field === 'expiry') return judgeExpiry(card.expiry);
  const { numberLength, codeSize = 3 } = kindOf(card.number);
  if (field === 'code') return verdict(validator.cvv(card.code, codeSize));
  const number = verdict(validator.number(digitsOf(card.number)));
  // Some kinds have longer numbers than the field takes.
  return number === 'open' && card.number.length >= numberLength ? 'wrong' : number;
}

export const isComplete = (card: TypedCard) =>
  (['number', 'expiry', 'code'] as const).every((field) => judge(card, field) === 'valid');

/** The code that confirms a saved card, whose kind its provider knows. */
export const isCardCode = (code: string) => /^\d{3,4}$/.test(code);

/** The month from 1 to 12, and the year with four digits. */
export function parseExpiry(expiry: string) {
  const [month = 0, year = 0] = expiry.split('/').map(Number);
  return { month, year: year < 100 ? 2000 + year : year };
}

export const twoDigits = (value: number | string) => String(value).padStart(2, '0').slice(-2);

/** As the backend takes it: a month below 10 is text with a zero in front, a later one a number. */
export function storedExpiry(expiry: string) {
  const { month, year } = parseExpiry(expiry);
  return { exp_month: month < 10 ? twoDigits(month) : month, exp_year: String(year) };
}
