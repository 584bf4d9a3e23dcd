import type { CartLine } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { Id } from '@/core/model/id';
import type { LoyaltyScheme } from '@/core/model/loyalty';
import type { Category, Product } from '@/core/model/menu';
import type { ActiveOrder } from '@/core/model/order';
import type { OfferTerms, Promotion } from '@/core/model/promotion';

/** What the first scene is started again with. */
export type StartProps = {
  /** A kiosk returns to its home without fetching anything. */
  redirect?: boolean;
  /** The app was restarted after a crash and owes an apology. */
  crashlogReset?: boolean;
  openedFromNotification?: boolean;
  alreadyCheckedInitialLink?: boolean;
  deepLink?: { type: 'qrCode'; props: QrLandingProps };
  /** A push message's route and the JSON text of its targets. */
  route?: string;
  props?: string;
};

export type QrLandingProps = {
  company: Company;
  image: string;
  description: string;
  site_id: string;
  orderTypeId: string;
  data: { id: string; value: string }[];
};

export type ProductItemsProps = OfferTerms & {
  company: Company | null;
  /** None where a promotion offers the products. */
  categoryID: Id | null;
  categoryTitle?: string;
  products: Product[];
  allProducts?: Product[];
  /** A product that is opened at once. */
  payload_product_key?: Id | null;
};

type OfCompany = { company: Company | null };

/** The props of each scene whose openers exist; the others take any data. */
type KnownProps = {
  auth: StartProps;
  productItems: ProductItemsProps;
  qrLanding: QrLandingProps;
  customiseItem: OfCompany &
    OfferTerms & {
      product: Product;
      categoryID?: Id | null;
      imageUri?: string | null;
      /** The punch cards on which the product counts. */
      isPunchcardItem?: LoyaltyScheme[];
    };
  updateItem: { product: Product; tempOrder: CartLine } & OfCompany;
  checkout: OfCompany & { categories?: Category[] };
  orderHistory: OfCompany;
  orderStatusModal: OfCompany & { modalMode: boolean; order: ActiveOrder };
  rewardsHub: OfCompany & { promotionId?: Id };
  rewardsBalance: OfCompany & { startOrder: () => void };
  rewardModal: OfCompany & { reward: Promotion; locked: boolean; onRedeemCredits: (reward: Promotion) => void };
  rewardLockedModal: { title: string; body: string; timeLocked?: boolean };
  redeemCreditsSuccessModal: { startOrder: () => void; item: Product | null; reward: Promotion };
  promptSignUp: { signUpPromptedBy: string; openSignUp: () => void };
  payInStore: OfCompany;
  /** After a card was added both are called, the second once the sheet has gone. */
  addCard: { onAddCard?: () => void; onDismiss?: () => void; condensedStyle?: boolean };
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
  'kioskHome',
  'storeSelectorMapView',
  'processPayment',
  'kioskOrderConfirmation',
] as const;

/** Laid over whatever the stack shows. */
const lightboxScenes = [
  'customiseItem',
  'updateItem',
  'qrLanding',
  'qrScanner',
  'payInStore',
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
  'verifyMobile',
] as const;

export type SceneKey = (typeof stackScenes)[number] | (typeof lightboxScenes)[number];

export type SceneProps<Key extends SceneKey> = Key extends keyof KnownProps ? KnownProps[Key] : Record<string, unknown>;

export const isLightbox = (key: string) => (lightboxScenes as readonly string[]).includes(key);
