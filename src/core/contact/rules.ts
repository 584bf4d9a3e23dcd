type Text = string | null | undefined;

/** Every separator stands between word characters, so a long text is judged at once. */
const email = /^\w+(?:[.+-]\w+)*@\w+(?:[.-]\w+)*\.\w{2,}$/;

export const validateEmail = (text: Text) => email.test(text ?? '');

/** Its strength is for the authentication service to judge. */
export const validatePassword = (text: Text) => Boolean(text?.trim());

export const validateName = (text: Text) => Boolean(text?.trim());

/** How many digits a texted code has. */
const codeLength = 6;

export const validateCode = (text: Text) => text?.length === codeLength;
