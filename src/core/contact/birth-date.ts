/** A date of birth is held as up to eight digits, DDMMYYYY; none means that no date was given. */
const length = 8;

export function validateDOB(digits: string) {
  if (digits === '') return true;
  const parts = /^(\d\d)(\d\d)(\d{4})$/.exec(digits);
  if (!parts) return false;
  const [day, month, year] = parts.slice(1).map(Number);
  if (year < 1000 || year > 3000 || month < 1 || month > 12) return false;
  return day >= 1 && day <= new Date(Date.UTC(year, month, 0)).getUTCDate();
}

/** As it is shown, and sent to the backend: a slash follows the day and the month as soon as each is complete. */
export function formatDate(digits: string) {
  if (digits.length < 2) return digits;
  if (digits.length < 4) return `${digits.slice(0, 2)}/${digits.slice(2)}`;
  return `${digits.slice(0, 2)}/${digits.slice(2, 4)}/${digits.slice(4)}`;
}

/** The digits of a date as it is shown or stored. */
export const dateDigits = (date: string) => date.trim().replaceAll('/', '');

/** The digits to hold after the field's text has changed. Deleting a slash deletes the digit before it too. */
export function typeDate(held: string, typed: string) {
  const shown = formatDate(held);
  const lostSlash = shown.length > typed.length && shown.endsWith('/');
  const digits = dateDigits(lostSlash ? typed.slice(0, -1) : typed);
  return digits.length > length ? held : digits;
}
