import { loadedLater } from '@/ui/loaded-later';
import { ProductTypes } from './first-screen/loaded-later';
import type { SceneTable } from './router/contract';
import { Auth } from './start/auth';

const OrderConfirmed = loadedLater(
  async () => (await import('@/features/orders/status/order-confirmed')).OrderConfirmed,
);

/** The screen of each scene. All but the first are loaded later. */
export const scenes: SceneTable = {
  // Start and kiosk
  auth: Auth,
  storeSelectorMapView: loadedLater(async () => (await import('@/features/kiosk/set-up/kiosk-set-up')).KioskSetUp),
  kioskOrderConfirmation: loadedLater(
    async () => (await import('@/features/kiosk/order-confirmation')).KioskOrderConfirmation,
  ),
  kioskPartlyPlaced: loadedLater(async () => (await import('@/features/kiosk/partly-placed')).PartlyPlaced),
  stillThinking: loadedLater(async () => (await import('@/features/kiosk/still-thinking')).StillThinking),

  // Menu
  productTypes: ProductTypes,
  productItems: loadedLater(async () => (await import('@/features/menu/product-items/product-items')).ProductItems),
  productGroup: loadedLater(
    async () => (await import('@/features/menu/product-group/product-group-modal')).ProductGroupModal,
  ),

  // Dishes
  customiseItem: loadedLater(async () => (await import('@/features/customise')).CustomiseItem),
  updateItem: loadedLater(async () => (await import('@/features/customise')).UpdateItem),
  halfHalf: loadedLater(async () => (await import('@/features/customise')).HalfHalfModal),

  // Order setup
  orderType: loadedLater(
    async () => (await import('@/features/order-setup/order-type/order-type-modal')).OrderTypeModal,
  ),
  siteSelector: loadedLater(async () => (await import('@/features/order-setup/sites/site-selector')).SiteSelector),
  addAddressModal: loadedLater(
    async () => (await import('@/features/order-setup/addresses/add-address-modal')).AddAddressModal,
  ),
  savedAddressesModal: loadedLater(
    async () => (await import('@/features/order-setup/addresses/saved-address-picker')).SavedAddressesModal,
  ),
  savedAddresses: loadedLater(
    async () => (await import('@/features/order-setup/addresses/saved-addresses-screen')).SavedAddressesModal,
  ),
  updateAddress: loadedLater(
    async () => (await import('@/features/order-setup/addresses/update-address')).UpdateAddress,
  ),
  dataSourcePicker: loadedLater(
    async () => (await import('@/features/order-setup/type-data/data-source-picker')).DataSourcePicker,
  ),

  // Stores and tables
  storeInfo: loadedLater(
    async () => (await import('@/features/order-setup/store-info/store-info-modal')).StoreInfoModal,
  ),
  qrLanding: loadedLater(async () => (await import('@/features/order-setup/qr/qr-landing')).QRLanding),
  qrScanner: loadedLater(async () => (await import('@/features/order-setup/qr/qr-scanner')).QRScanner),
  orderTime: loadedLater(
    async () => (await import('@/features/order-setup/order-time/order-time-modal')).OrderTimeModal,
  ),

  // Sign-in
  signUp: loadedLater(async () => (await import('@/features/sign-in')).PromptChain),
  birthday: loadedLater(async () => (await import('@/features/sign-in')).BirthdayModal),

  // Promotions
  promotions: loadedLater(async () => (await import('@/features/promotions')).PromotionsModal),
  dealModal: loadedLater(async () => (await import('@/features/promotions')).DealModal),
  combo: loadedLater(async () => (await import('@/features/promotions')).ComboModal),
  upsell: loadedLater(async () => (await import('@/features/promotions')).UpsellModal),
  code: loadedLater(async () => (await import('@/features/promotions')).CodeModal),
  welcomeGift: loadedLater(async () => (await import('@/features/promotions')).WelcomeGiftModal),

  // Checkout
  checkout: loadedLater(async () => (await import('@/features/checkout/checkout')).Checkout),

  // Payments
  addCard: loadedLater(async () => (await import('@/features/payments/cards/add-card-modal')).AddCardModal),
  paymentsAndCredits: loadedLater(
    async () => (await import('@/features/payments/cards/payments-and-credits')).PaymentsAndCredits,
  ),
  updateCard: loadedLater(async () => (await import('@/features/payments/cards/update-card')).UpdateCard),
  paymentMethods: loadedLater(async () => (await import('@/features/payments/cards/payment-methods')).PaymentMethods),

  // Orders
  orderStatus: OrderConfirmed,
  orderStatusModal: OrderConfirmed,
  orderHelp: loadedLater(async () => (await import('@/features/orders/help/order-help-modal')).OrderHelpModal),
  uberSupport: loadedLater(async () => (await import('@/features/orders/help/uber-support-modal')).UberSupportModal),

  // Past orders
  orderHistory: loadedLater(async () => (await import('@/features/orders/history/order-history')).OrderHistory),
  orderHistoryItem: loadedLater(
    async () => (await import('@/features/orders/past-order/order-history-item')).OrderHistoryItem,
  ),
  lastOrderModal: loadedLater(
    async () => (await import('@/features/orders/last-order/last-order-modal')).LastOrderModal,
  ),

  // Account
  account: loadedLater(async () => (await import('@/features/account')).AccountModal),
  customerDetails: loadedLater(async () => (await import('@/features/account')).CustomerDetails),
  notifications: loadedLater(async () => (await import('@/features/account')).Notifications),
  notificationPreferences: loadedLater(async () => (await import('@/features/account')).NotificationPreferences),
  referFriends: loadedLater(async () => (await import('@/features/account')).ReferFriends),
  support: loadedLater(async () => (await import('@/features/account')).Support),
  supportForm: loadedLater(async () => (await import('@/features/account')).SupportForm),

  // Counter, status and challenges
  payInStore: loadedLater(async () => (await import('@/features/loyalty/counter')).PayInStoreModal),
  payInStoreConfirmed: loadedLater(async () => (await import('@/features/loyalty/counter')).PayInStoreConfirmed),
  redeemInStore: loadedLater(async () => (await import('@/features/loyalty/counter')).RedeemInStoreModal),
  statusLevels: loadedLater(async () => (await import('@/features/loyalty/status')).StatusLevels),
  statusUnlockedModal: loadedLater(async () => (await import('@/features/loyalty/status')).StatusUnlockedModal),
  challenges: loadedLater(async () => (await import('@/features/loyalty/challenges')).Challenges),
  connectingStravaInfo: loadedLater(async () => (await import('@/features/loyalty/challenges')).ConnectingStravaInfo),
  strava: loadedLater(async () => (await import('@/features/loyalty/challenges')).StravaModal),

  // Loyalty
  rewardsHub: loadedLater(async () => (await import('@/features/loyalty')).RewardsHubScene),
  rewardModal: loadedLater(async () => (await import('@/features/loyalty')).RewardModal),
  redeemCreditsSuccessModal: loadedLater(async () => (await import('@/features/loyalty')).RedeemCreditsSuccessModal),
  rewardLockedModal: loadedLater(async () => (await import('@/features/loyalty')).RewardLockedModal),
  rewardsBalance: loadedLater(async () => (await import('@/features/loyalty')).RewardsBalanceModal),
  promptSignUp: loadedLater(async () => (await import('@/features/loyalty')).PromptSignUpModal),
  coinSpin: loadedLater(async () => (await import('@/features/loyalty')).CoinSpinModal),
  clubRewards: loadedLater(async () => (await import('@/features/loyalty')).RewardsModal),
  punchCard: loadedLater(async () => (await import('@/features/loyalty')).PunchCardModal),
};

/** Called once the first screen stands, it lets the others open without a wait. */
export function loadScenes() {
  for (const screen of Object.values(scenes)) if ('load' in screen) void (screen.load as () => Promise<void>)();
}
