import type { Id } from '@/core/model/id';

/** What a code gives: a promotion, coins, credit in dollars, or a place on the staff list. */
export type Code = { code: string; expired?: boolean } & (
  | { promotion: Id }
  | { coins: number }
  | { credit: number }
  | { list: string }
);

/** Read without regard to case. */
export const createCodes = (): Code[] => [
  { code: 'WELCOME', promotion: 'welcome' },
  { code: 'FIVEOFF', promotion: 'five-off' },
  { code: 'COINS', coins: 500 },
  { code: 'CREDIT', credit: 10 },
  { code: 'FAMILY', list: 'Friends and family' },
  { code: 'SUMMER', promotion: 'five-off', expired: true },
];
