export const brand = { cream: '#F8F2E8', ink: '#210F0E', red: '#A11320', lime: '#EBE86A' };

/** Grounds of the pictures: soft neighbours of the brand's colours. */
export const tint = {
  cream: '#F3E6D0',
  blush: '#F6D9CF',
  lime: '#F1EFB4',
  peach: '#FBDDB9',
  sage: '#DDE5C4',
  rose: '#F1CBC7',
  sand: '#E8D5BC',
};

export type Tint = keyof typeof tint;
