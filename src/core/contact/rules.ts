import type { Region } from '@/core/theme/lookups';
import { region as deviceRegion } from '@/core/theme/region';

type Text = string | null | undefined;

/** Every separator stands between word characters, so a long text is judged at once. */
const email = /^\w+(?:[.+-]\w+)*@\w+(?:[.-]\w+)*(?:\.\w{2,3})+$/;

export const validateEmail = (text: Text) => email.test(text ?? '');

/** Its strength is for the authentication service to judge. */
export const validatePassword = (text: Text) => Boolean(text?.trim());

export const validateName = (text: Text) => Boolean(text?.trim());

export const validateMobile = (text: Text, region: Region = deviceRegion) =>
  (region === 'US' ? /^\d{10}$/ : /^04\d{8}$/).test(text ?? '');

/** How many digits a texted code has. */
const codeLength = 6;

export const validateCode = (text: Text) => text?.length === codeLength;

const withoutDialCode = (text: string) => text.replace('+61', '0').replace('+1', '');

/** A typed mobile number as its digits alone. */
export const mobileDigits = (typed: string) => withoutDialCode(typed).replace(/\D/g, '');

/** A typed mobile number without blanks and its area's brackets. Anything else stays, and makes it invalid. */
export const tidyMobile = (typed: string) =>
  withoutDialCode(typed.replace(/\s/g, '')).replace('(', '').replace(')', '');
