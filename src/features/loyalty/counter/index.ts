export { PayInStoreConfirmed } from './pay-in-store-confirmed';
export { PayInStoreModal } from './pay-in-store-modal';
export { RedeemInStoreModal } from './redeem-in-store-modal';
