/** The names by which themes call the fonts. */
export const fonts = {
  bold: 'ABCDiatype-Bold',
  regular: 'ABCDiatype-Regular',
  semiBold: 'CerebriSans-SemiBold',
} as const;
