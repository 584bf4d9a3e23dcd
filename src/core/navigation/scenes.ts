import type { DeliveryDetails, SavedAddress } from '@/core/model/address';
import type { CartLine } from '@/core/model/cart';
import type { ContactDetails } from '@/core/model/contact';
import type { SignInStep, SignUpPromptReason } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import type { InStoreOrder, LoyaltyScheme, StatusLevel } from '@/core/model/loyalty';
import type { Product } from '@/core/model/menu';
import type { ActiveOrder, OrderHistoryEntry } from '@/core/model/order';
import type { OrderTypeDataField } from '@/core/model/order-type';
import type { SavedCard } from '@/core/model/payment';
import type { OfferTerms, Promotion, Upsell } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import type { SupportAnswer, SupportFormDefinition } from '@/core/model/support';
import type { ProductGroupData, StoreInfoModalState } from '@/core/state/app-state';
import type { OrderTime } from '@/core/time/order-time';
import type { TimeContext } from '@/core/time/time-context';

/** What the first scene is started again with. */
export type StartProps = {
  /** A kiosk returns to its home without fetching anything. */
  redirect?: boolean;
  /** The app was restarted after a crash and owes an apology. */
  crashlogReset?: boolean;
  /** The app crashed again right after such a restart: it waits for the person to try again. */
  hasFailed?: boolean;
  openedFromNotification?: boolean;
  /** A push message's route and the JSON text of its targets. */
  route?: string;
  props?: string;
};

export type QrLandingProps = {
  image: string;
  description: string;
  site_id: string;
  orderTypeId: string;
  data: { id: string; value: string }[];
};

export type ProductItemsProps = OfferTerms & {
  /** None where a promotion offers the products. */
  categoryID: Id | null;
  categoryTitle?: string;
  products: Product[];
  allProducts?: Product[];
  /** A product that is opened at once. */
  payload_product_key?: Id | null;
};

/** What a half & half may be made of. A combo's `excludes` name products as well as variations. */
export type HalfHalfOffer = Pick<OfferTerms, 'includes' | 'excludes'> & {
  products: Product[];
  /** Only products with one of these tags, unless the site has tags of its own. */
  subcategories?: string[] | null;
};

/** A row of `groupCart` and its number, as they were when it was opened. */
export type OpenedRow = { line: CartLine; row: number };

/** An address, and the site that delivers there. */
export type DeliveredAddress = { site: Site; details: DeliveryDetails };

/** `modalMode`: it has just been placed. */
type FollowedOrder = { modalMode: boolean; order: ActiveOrder };

/** What each scene is opened with; one that isn't named here needs nothing. */
type Params = {
  // Start and kiosk
  auth: StartProps;
  /** When the order is given up, in milliseconds of the device's clock. */
  stillThinking: { deadline: number };

  // Menu
  productItems: ProductItemsProps;
  productGroup: { group: Product; data: ProductGroupData };

  // Dishes
  customiseItem: OfferTerms & {
    product: Product;
    imageUri?: string | null;
    /** In place of the dish's price, where a combo includes it: 0 for none. */
    surcharge?: number;
    /** One half of a half & half, on the base of this name: it is answered, not put into the cart. */
    halfOn?: string;
    /** The punch cards on which the product counts. */
    isPunchcardItem?: LoyaltyScheme[];
  };
  /** A row of the cart; or a half, which is answered, or "remove" where another is to take its place. */
  updateItem: OpenedRow | { line: CartLine; halfOn: string };
  halfHalf: HalfHalfOffer & { opened?: OpenedRow };

  // Order setup
  orderType: {
    /** A new order begins: it can't be left without an answer. */
    newOrder?: boolean;
    /** Every order type is offered, whichever was chosen before; as `newOrder` unless given. */
    everyType?: boolean;
    canReorder?: boolean;
  };
  dataSourcePicker: { input: OrderTypeDataField; value: string };
  siteSelector: {
    /** Given where the order is to be delivered: once its address is known, only the sites that deliver there are listed. */
    forDelivery?: { to: DeliveryDetails | null };
    /** The list, even where the brand has chosen the map. */
    asList?: boolean;
  };
  /** `forLater`: no order waits for it, so it doesn't matter which site is open now. */
  addAddressModal: { forLater?: boolean };
  /** `current`: the order's address, where its site delivers there. */
  savedAddressesModal: { current?: DeliveryDetails | null };
  updateAddress: { item: SavedAddress };

  // Stores and tables
  storeInfo: StoreInfoModalState;
  qrLanding: QrLandingProps;
  orderTime: { time: OrderTime; context: TimeContext };

  // Sign-in
  signUp: {
    reason?: SignUpPromptReason;
    step: SignInStep;
    /** What the record lacks altogether is asked for too, not only what is empty: the verified number, or everything. */
    absentCounts?: 'number' | 'all';
    /** The menu shows the sign-in sheet at once; elsewhere the phone number comes first. */
    by?: 'phone' | 'sheet';
    /** Checkout's contact details. With them only what the order type collects is asked for. */
    contact?: ContactDetails;
    /** A guest's details are the last thing before the order is placed. */
    freeOrder?: boolean;
  };

  // Promotions
  promotions: {
    /** A page that fills the window, in place of a sheet. Over checkout the theme decides. */
    renderNativeModal?: boolean;
  };
  /** A promotion, or the first entry of a deal's or a reward's line in the cart. */
  dealModal: { selectedDeal: Promotion; isInCart?: boolean };
  /** A combo's steps, which the customer asked for or an upsell offers. */
  combo: { promotion: Promotion; upsell?: Upsell };
  upsell: { upsell: Upsell };
  /** From the account and from checkout, what a code gave can be used at once. */
  code: { from?: 'account' | 'checkout' };
  welcomeGift: { promotion_id: Id };

  // Payments
  addCard: { condensedStyle?: boolean };
  updateCard: { item: SavedCard };

  // Checkout
  kioskOrderConfirmation: { storeName: string; customerName: string; email: string };

  // Orders
  orderStatus: FollowedOrder;
  orderStatusModal: FollowedOrder;
  uberSupport: { uberID?: Id | null };
  orderHelp: { uberID: Id };

  // Past orders
  /** `reorder`: begins with what of it can be ordered again, in place of the receipt. */
  orderHistoryItem: { order: OrderHistoryEntry; reorder?: boolean };
  /** The last order, to add from. Given an order, it only tells what is out of stock, and asks whether to go on. */
  lastOrderModal: { order?: OrderHistoryEntry };

  // Account
  /** `inputs`: what the pages before this one have collected. */
  supportForm: { form: SupportFormDefinition; pageIndex: number; inputs: SupportAnswer[] };

  // Loyalty
  payInStoreConfirmed: { order: InStoreOrder };
  redeemInStore: { reward: Promotion };
  statusUnlockedModal: { statusLevel: StatusLevel };
  punchCard: { card: LoyaltyScheme; usedItems: number };
  rewardsHub: { promotionId?: Id };
  rewardModal: { reward: Promotion };
  rewardLockedModal: { title: string; body?: string; timeLocked?: boolean };
  /** A reward is redeemed as it opens, unless the staff have done that or whoever opens it has. Or a line of the cart. */
  redeemCreditsSuccessModal:
    | { reward: Promotion; inStore?: boolean; redeemed?: boolean }
    | { item: CartLine; fromScene: SceneKey };
  clubRewards: { promotions?: Promotion[] };
  promptSignUp: { signUpPromptedBy: SignUpPromptReason };
};

/** What a scene may answer to whoever asked it. */
type Answers = {
  // Start and kiosk
  stillThinking: 'start-again';

  // Dishes
  customiseItem: CartLine;
  updateItem: CartLine | 'remove';
  halfHalf: 'remove';

  // Order setup
  orderType: 'saved' | 'reorder';
  /** The option's id. */
  dataSourcePicker: string;
  siteSelector: Site;
  addAddressModal: DeliveredAddress;
  savedAddressesModal: DeliveredAddress;

  // Stores and tables
  orderTime: Pick<OrderTime, 'type' | 'at'>;

  // Sign-in
  signUp: { last: SignInStep | 'none'; contact?: ContactDetails } | false;

  // Promotions
  combo: 'applied';
  code: 'order';

  // Payments
  addCard: 'added';

  // Orders
  /** The trouble is none of the delivery partner's. */
  orderHelp: 'support';

  // Past orders
  lastOrderModal: 'reorder';

  // Account
  account: 'order';

  // Loyalty
  /** "redeem": the customer has slid to have it; "redeemed": the staff have handed it over. */
  rewardModal: 'redeem' | 'redeemed';
  redeemCreditsSuccessModal: 'order';
  redeemInStore: 'redeemed';
  promptSignUp: 'sign-up';
};

const stackScenes = [
  'auth',
  'productTypes',
  'productItems',
  'checkout',
  'orderHistory',
  'orderHistoryItem',
  'paymentMethods',
  'orderStatus',
  'orderStatusModal',
  'notifications',
  'customerDetails',
  'savedAddresses',
  'rewardsHub',
  'statusLevels',
  'paymentsAndCredits',
  'updateAddress',
  'updateCard',
  'payInStoreConfirmed',
  'support',
  'supportForm',
  'referFriends',
  'notificationPreferences',
  'challenges',
  'clubRewards',
  'connectingStravaInfo',
  'storeSelectorMapView',
  'kioskOrderConfirmation',
] as const;

/** Laid over the scene of the stack that is in front. */
const lightboxScenes = [
  'stillThinking',
  'kioskPartlyPlaced',
  'productGroup',
  'customiseItem',
  'updateItem',
  'halfHalf',
  'orderType',
  'dataSourcePicker',
  'siteSelector',
  'storeInfo',
  'qrLanding',
  'qrScanner',
  'orderTime',
  'promotions',
  'dealModal',
  'combo',
  'upsell',
  'code',
  'welcomeGift',
  'account',
  'punchCard',
  'strava',
  'payInStore',
  'redeemInStore',
  'rewardsBalance',
  'promptSignUp',
  'rewardModal',
  'redeemCreditsSuccessModal',
  'addAddressModal',
  'savedAddressesModal',
  'rewardLockedModal',
  'statusUnlockedModal',
  'lastOrderModal',
  'addCard',
  'uberSupport',
  'orderHelp',
  'coinSpin',
  'signUp',
  'birthday',
] as const;

export type SceneKey = (typeof stackScenes)[number] | (typeof lightboxScenes)[number];

export type SceneParams<Key extends SceneKey> = Key extends keyof Params ? Params[Key] : object;

export type SceneAnswer<Key extends SceneKey> = Key extends keyof Answers ? Answers[Key] : never;

/** What a scene's screen gets. */
export type SceneProps<Key extends SceneKey> = SceneParams<Key> & {
  /** Removes this very scene, with the lightboxes over it. What it is given is its answer. */
  close: (answer?: SceneAnswer<Key>) => void;
};

export const isLightbox = (key: string) => (lightboxScenes as readonly string[]).includes(key);

export const isScene = (key: string): key is SceneKey =>
  (stackScenes as readonly string[]).includes(key) || isLightbox(key);
