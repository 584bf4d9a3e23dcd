/*
 * Holds the sandbox's state in one mutable object and fills it with starting data. createRecords
 * makes the menu, the loyalty schemes, the sites and the promotions before the rest, because the
 * sites carry the schemes and the past orders read names and prices from both menu and sites.
 * Lists such as charges, kiosks and crashes start empty. A new record takes its number from
 * nextId, which moves a counter kept in the same object, so numbers are unique within one set of
 * records and not across two.
 */
import type { AppStatus, Company, SiteAlert } from '@/core/model/company';
import type { Id } from '@/core/model/id';
import type { KioskRecord } from '@/core/model/kiosk';
import type { StatusLevel } from '@/core/model/loyalty';
import type { Category } from '@/core/model/menu';
import type { Promotion, Upsell } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import type { SupportFormDefinition, SupportFormSubmission } from '@/core/model/support';
import type { Clock } from '../clock';
import { createHalfHalf, createMenu, ids } from '../menu';
import { createLargeMenu } from '../menu/large';
import type { PictureAddress } from '../picture-address';
import type { Account } from './account';
import { createAccounts } from './accounts';
import { type Code, createCodes } from './codes';
import { createAlerts, createCompany } from './company';
import { createLoyalty, createStatuses } from './loyalty';
import type { Order } from './order';
import { createPastOrders } from './past-orders';
import type { Charge, PaymentToken } from './payments';
import { createPromotions } from './promotions';
import { createSites } from './sites';
import { createSupportForms } from './support-forms';
import { createUpsells } from './upsells';

export type Records = {
  company: Company;
  /** Asks for an update of the app while it is set. */
  notice: AppStatus | null;
  alerts: SiteAlert[];
  sites: Site[];
  menu: Category[];
  /** Unix seconds. */
  menuChanged: number;
  /** Offered to everybody. */
  promotions: Promotion[];
  /** Offered to those who opened them. */
  lockedPromotions: Promotion[];
  codes: Code[];
  upsells: Upsell[];
  statuses: StatusLevel[];
  accounts: Account[];
  /** Oldest first. */
  orders: Order[];
  charges: Charge[];
  paymentTokens: Record<string, PaymentToken>;
  kiosks: (KioskRecord & { terminals: { id: Id; reader_id: string; reader_type?: string }[] })[];
  forms: SupportFormDefinition[];
  /** What people sent that no operation reads again. */
  support: SupportFormSubmission[];
  pushTokens: { fcm_token: string | null; customer_id: Id | null; email: string | null; site_id: Id | null }[];
  crashes: string[];
  /** The last number given to a new record. */
  lastId: number;
};

type Surroundings = { url: string; picture: PictureAddress; clock: Clock };

export function createRecords({ url, picture, clock }: Surroundings, large: boolean): Records {
  // Both builders get the same argument, so `large` changes the choice of menu and nothing else.
  // Whichever is picked must hold the dishes and options of the past orders, or createPastOrders
  // throws and no records come back.
  const menu = (large ? createLargeMenu : createMenu)({ pictures: `${url}/pictures` });
  const loyalty = createLoyalty(picture);
  // The loyalty list goes by reference into each site, so changing a scheme in place shows at
  // every site.
  const sites = createSites({ picture, loyalty, halfHalf: createHalfHalf(picture('pizza-night')) });
  const promotions = createPromotions(picture);
  // The counter starts at 2000, above the past orders' 1001 to 1006, so the first new record gets
  // 2001 and clashes with none of them.
  return {
    company: createCompany(picture),
    notice: null,
    alerts: createAlerts(),
    sites,
    menu,
    menuChanged: clock.seconds(),
    promotions: promotions.open,
    lockedPromotions: promotions.locked,
    codes: createCodes(),
    upsells: createUpsells(),
    statuses: createStatuses(picture),
    accounts: createAccounts(url, [ids.hotHoney, ids.flatWhite]),
    orders: createPastOrders(menu, sites, clock.seconds()),
    charges: [],
    paymentTokens: {},
    kiosks: [],
    forms: createSupportForms(),
    support: [],
    pushTokens: [],
    crashes: [],
    lastId: 2000,
  };
}

/** The number of a new record. */
export const nextId = (records: Records) => {
  records.lastId += 1;
  return records.lastId;
};
