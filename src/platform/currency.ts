/** What reports of sales name, whatever symbol a theme shows. */
export const currency = 'AUD';
