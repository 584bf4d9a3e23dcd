import type { Live } from '@/core/lifetime/live';
import type { Category } from '@/core/model/menu';
import type { SignInStep, SignUpPromptReason } from '@/features/menu/after-sign-in/steps';
import type { HalfHalfOffer } from '@/features/menu/category-block/half-half';
import type { PunchCard } from './places';

/** What the menu screen remembers by itself; all else it reads or works out from the store. */
export type MenuState = {
  list: {
    /** The main category that was chosen in its tabs. */
    mainCategory: Category['id'] | null;
    /** How much of the list's head the promotions take. */
    promotionsHeight: number;
  };
  sheets: OpenSheets;
};

/** The sheets that lie over the menu, each with what it was opened for. */
export type OpenSheets = {
  orderType: {
    /** A new order begins: the sheet can't be left without an answer. */
    newOrder: boolean;
  } | null;
  signIn: { reason: SignUpPromptReason; firstStep?: SignInStep } | null;
  promotions: boolean;
  account: boolean;
  halfHalf: HalfHalfOffer | null;
  punchCard: PunchCard | null;
};

export const initialMenuState: MenuState = {
  list: { mainCategory: null, promotionsHeight: 0 },
  sheets: { orderType: null, signIn: null, promotions: false, account: false, halfHalf: null, punchCard: null },
};

export type LiveMenu = Live<MenuState>;

export const changeList = (live: LiveMenu, change: Partial<MenuState['list']>) =>
  live.set({ list: { ...live.get().list, ...change } });

/** Opens sheets and closes others. */
export const changeSheets = (live: LiveMenu, change: Partial<OpenSheets>) =>
  live.set({ sheets: { ...live.get().sheets, ...change } });
