import type { Id } from '@/core/model/id';

/** What a code gives: a promotion, coins, credit in dollars, or a place on the staff list. */
export type Code = {
  code: string;
  expired?: boolean;
  /** The backend's second word for this kind of reward. */
  word?: 'free_delivery' | 'loyalty_points' | 'credits';
} & ({ promotion: Id } | { coins: number } | { credit: number } | { list: string });

/** Read without regard to case. */
export const createCodes = (): Code[] => [
  { code: 'WELCOME', promotion: 'welcome' },
  { code: 'FIVEOFF', promotion: 'five-off' },
  { code: 'TREAT', promotion: 'sweet-treat' },
  { code: 'RIDE', promotion: 'free-ride', word: 'free_delivery' },
  { code: 'COINS', coins: 500 },
  { code: 'BONUS', coins: 200, word: 'loyalty_points' },
  { code: 'SORRY', credit: 5, word: 'credits' },
  { code: 'CREDIT', credit: 10 },
  { code: 'FAMILY', list: 'Friends and family' },
  { code: 'SUMMER', promotion: 'five-off', expired: true },
];
