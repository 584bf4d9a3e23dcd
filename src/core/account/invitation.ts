const placeholders = ['{{referral_code}}', '{{ referral_code}}', '{{referral_code }}', '{{ referral_code }}'];

/** The brand's message with the customer's code, once for each way of writing its place. */
export const invitation = (message: string, code: string) =>
  placeholders.reduce((text, placeholder) => text.replace(placeholder, () => code), message);
