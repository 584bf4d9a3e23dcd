import { StyleSheet } from 'react-native';
import type { Id } from '@/core/model/id';
import { configured, isExactlyTrue } from '@/core/theme';
import { untilThemeChanges } from '@/core/theme/remembered';

/** What a product takes at least where the brand doesn't say how many stand side by side. */
const roomy = 250;

type Setting = { category: Id; windowWidth: number; isBYOB: boolean };

/** How the tiles of a category are laid out. */
function arrange({ category, windowWidth, isBYOB }: Setting) {
  // Without a whole column, the rows would never come to an end.
  const wanted = [`category,columns_${category}`, 'category,columns'].map((path) => configured(path, 0));
  const columns = wanted.find((count) => count >= 1) ?? Math.max(2, Math.floor(windowWidth / roomy));
  const margin = configured('category,product_margin', 15);
  const outerMargin = configured('category,product_outer_margin', 0);
  const column = Math.floor((windowWidth - margin * (columns + 1)) / columns);
  const product = column - outerMargin;
  const box = { marginLeft: margin, marginBottom: margin };

  return {
    columns: isBYOB ? 1 : columns,
    /** All in one row that scrolls sideways. */
    isHorizontal:
      isExactlyTrue(`category,horizontal_products_${category}`) || isExactlyTrue('category,horizontal_products'),
    /** From one product to the next in such a row. */
    step: product + margin,
    ...StyleSheet.create({
      row: { flexDirection: 'row', paddingHorizontal: outerMargin },
      sideways: { paddingHorizontal: outerMargin },
      productBox: isBYOB ? { ...box, flex: 1, marginRight: margin } : { ...box, width: product },
      halfHalfBox: { ...box, width: column },
      lastProduct: { marginRight: margin + 2 * outerMargin },
      lastHalfHalf: { marginRight: margin },
    }),
  };
}

export type BlockLayout = ReturnType<typeof arrange>;

export const blockLayout = untilThemeChanges(arrange);
