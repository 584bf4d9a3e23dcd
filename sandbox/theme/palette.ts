export const colors = {
  cream: '#F8F2E8',
  paper: '#FFFDF9',
  sand: '#EADFCB',
  ink: '#210F0E',
  inkSoft: '#6B5753',
  red: '#A11320',
  lime: '#EBE86A',
};

/** Distances and text sizes in points; one scale for all screens. */
export const space = { small: 8, medium: 16, large: 24, huge: 40 };
export const size = { small: 13, text: 16, title: 24, headline: 34 };
