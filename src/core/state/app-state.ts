import type { DeliveryDetails } from '@/core/model/address';
import type { CartLine } from '@/core/model/cart';
import type { CategoryRestrictionRules } from '@/core/model/category-restrictions';
import type { Company, SiteAlert } from '@/core/model/company';
import type { SignedInCustomer } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import type { LoyaltyScheme, StatusLevel } from '@/core/model/loyalty';
import type { Category, Product } from '@/core/model/menu';
import type { ActiveOrder, OrderHistoryEntry } from '@/core/model/order';
import type { OrderType, OrderTypeData } from '@/core/model/order-type';
import type { SavedCard } from '@/core/model/payment';
import type { ComboPrice, OfferTerms, Promotion, Upsell } from '@/core/model/promotion';
import type { HomeElement, OpeningHours, Site } from '@/core/model/site';
import type { Theme } from '@/core/model/theme';

/** A moment: a date in this process, text once it came back from the device. */
export type Moment = Date | string;

export type AppState = {
  /** The cart: one line for each unit. */
  orderItems: CartLine[];
  activeOrders: ActiveOrder[];
  customerOrderOptions: CustomerOrderOptions;
  menu: Category[];
  /** Hints and one-time prompts that were shown. */
  walkthrough: string[];
  selectedStore: string | null;
  loader: LoaderState;
  user: SignedInCustomer;
  sites: Site[];
  savedCards: SavedCard[];
  openingHours: OpeningHours;
  promotions: Promotion[];
  mobileAuth: unknown;
  /** When the start-up sequence last began. */
  appLastOpened: Moment | null;
  dealModal: DealModalState;
  hiddenHomescreenGroups: string[];
  accessToken: string;
  productGroupModal: ProductGroupModalState;
  /** False until onboarding was completed once. */
  appInstalled: boolean;
  theme: Theme;
  /** Unix seconds of the server's clock. */
  catalogLastUpdated: number | null;
  upsells: Upsell[];
  storeInfoModal: StoreInfoModalState;
  quickReordering: boolean;
  company: Company | null;
  /** The position in the menu's list of the category in view. */
  selectedCategory: number;
  /** An empty list until the first rules were made. */
  categoryRestrictions: CategoryRestrictionRules | [];
  orderSessionTimestamp: Moment | null;
  orderTypeData: OrderTypeData | null;
  /** The order's type was chosen on an earlier visit: it no longer hides the others. */
  typeFromLastVisit: boolean;
  upsellEnabled: boolean;
  lockedPromotions: Promotion[];
  /** Unlocked by a code while nobody was signed in. */
  unlockedPromotions: string[];
  /** The names that Sign in with Apple gives only once. */
  tempUserDetails: { givenName: string; familyName: string } | null;
  statuses: StatusLevel[];
  verified_number: string | null;
  showMenu: boolean;
  userHasSeenNewFeatures: (string | null)[];
  /** The latest showing first. */
  seenAlerts: SeenAlert[];
  userSelectedLocalStore: boolean;
  orderHistory: OrderHistoryEntry[];
  kioskMode: KioskModeState;
};

export type SeenAlert = { id: SiteAlert['id']; timestamp: Moment };

/** Every write replaces the whole record. */
export type CustomerOrderOptions = {
  orderType: OrderType;
  orderTime?: string;
  orderTimeType?: string;
  orderNotes?: string;
  firstName?: string;
  lastName?: string;
  mobile?: string;
  email?: string;
  emailValid?: boolean;
  emailChecked?: boolean;
  mobileChecked?: boolean;
  mobileValid?: boolean;
  firstNameValid?: boolean;
  firstNameChecked?: boolean;
  surnameValid?: boolean;
  surnameChecked?: boolean;
  singleUseCardLastFour?: string;
  singleUseCardToken?: string;
  paymentType?: string;
  selectedDeliveryDetails?: DeliveryDetails | null;
  /** A QR code or link set the order up. */
  fromQrLanding?: boolean;
};

export type LoaderState = { show: boolean; text?: string; downloadProgress?: null; transparent?: boolean };

export type KioskModeState = {
  /** Null until the staff were asked. */
  enabled: boolean | null;
  kiosk_id?: Id;
  name?: string;
  site_id?: Id;
  device_id?: string;
  stripe_location_id?: string;
  reader_id?: string;
  terminal_id?: Id;
  home_screen?: HomeElement[];
  nameForOrder?: string;
};

export type DealModalState = {
  selectedDeal: Promotion | null;
  categories: Category[] | null;
  company: Company | null;
  loyalty?: LoyaltyScheme[];
  useUpsell?: boolean | null;
  isInCart?: boolean;
  deal_index?: number;
};

export type ProductGroupModalState = { selectedGroup: Product | null; data: ProductGroupData | null };

export type ProductGroupData = OfferTerms & {
  /** Records that take the place of the menu's own. */
  products: Product[];
  categoryID?: Id | null;
  isPunchcardItem?: LoyaltyScheme[];
  /** Only members among these can be chosen. */
  upsellProducts?: Product[];
  /** By product id. Beside the products, since the editor copies its product into the cart. */
  comboPrices?: Record<Id, ComboPrice>;
};

export type StoreInfoModalState = {
  storeID: Id | null;
  showStoreConfirmModal: boolean;
  storeConfirmTitle: string | null;
  storeConfirmButtonText: string | null;
  message: string | null;
  routeToCategory: string | null;
  routeToCategoryId: Id | null;
  loyalty: LoyaltyScheme[] | null;
  categories: Category[] | null;
  company: Company | null;
};

/** Contact details that checkout has yet to look at. */
export const uncheckedContact = {
  emailValid: false,
  emailChecked: false,
  mobileChecked: false,
  mobileValid: false,
  firstNameValid: false,
  firstNameChecked: false,
  surnameValid: false,
  surnameChecked: false,
} satisfies Partial<CustomerOrderOptions>;

const initialOrderOptions: CustomerOrderOptions = {
  orderType: { type: 'pickup', id: 'default' },
  orderTime: 'asap',
  orderNotes: '',
  firstName: '',
  lastName: '',
  mobile: '',
  email: '',
  ...uncheckedContact,
  singleUseCardLastFour: '',
  singleUseCardToken: '',
  paymentType: 'credit_card',
  selectedDeliveryDetails: null,
};

export const initialState: AppState = {
  orderItems: [],
  activeOrders: [],
  customerOrderOptions: initialOrderOptions,
  menu: [],
  walkthrough: [],
  selectedStore: null,
  loader: { show: true, text: '', downloadProgress: null },
  user: false,
  sites: [],
  savedCards: [],
  openingHours: {},
  promotions: [],
  mobileAuth: null,
  appLastOpened: null,
  dealModal: { selectedDeal: null, categories: null, company: null },
  hiddenHomescreenGroups: [],
  accessToken: '',
  productGroupModal: { selectedGroup: null, data: null },
  appInstalled: false,
  theme: {},
  catalogLastUpdated: null,
  upsells: [],
  storeInfoModal: {
    storeID: null,
    showStoreConfirmModal: false,
    storeConfirmTitle: null,
    storeConfirmButtonText: null,
    message: null,
    routeToCategory: null,
    routeToCategoryId: null,
    loyalty: null,
    categories: null,
    company: null,
  },
  quickReordering: false,
  company: null,
  selectedCategory: 0,
  categoryRestrictions: [],
  orderSessionTimestamp: null,
  orderTypeData: null,
  typeFromLastVisit: false,
  upsellEnabled: true,
  lockedPromotions: [],
  unlockedPromotions: [],
  tempUserDetails: null,
  statuses: [],
  verified_number: null,
  showMenu: false,
  userHasSeenNewFeatures: [],
  seenAlerts: [],
  userSelectedLocalStore: false,
  orderHistory: [],
  kioskMode: { enabled: null },
};
