import type { Product } from '@/core/model/menu';
import type { PagePosition } from '@/features/menu/product-card/list-item';
import type { ProductTile } from '@/features/menu/product-card/product-tile';
import type { Block } from './block-rows';

/** What the taps in a category's block lead to. */
export type BlockActions = {
  selectTile: (tile: ProductTile) => void;
  viewAll: (block: Block) => void;
  showAnimation: (item: Product, from: PagePosition) => void;
};
