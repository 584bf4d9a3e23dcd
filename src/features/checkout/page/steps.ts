import type { Figures } from '@/core/checkout/checkout-session';
import type { OrderTime } from '@/core/time/order-time';

/** What the page passes its taps on to. */
export type Steps = Record<
  | 'changeTime'
  | 'changeOrderType'
  | 'tryAgain'
  | 'showAllergens'
  | 'editNotes'
  | 'removeNotes'
  | 'spendPoints'
  | 'spendCredit',
  () => void
>;

/** What the page's blocks are drawn from. */
export type Shown = Figures & { time: OrderTime; notes: string; steps: Steps };
