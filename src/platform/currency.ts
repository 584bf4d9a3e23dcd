/** What every amount is in, whatever symbol a theme shows. */
export const currency = 'AUD';
