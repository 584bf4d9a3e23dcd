export { CodeModal } from './code-modal';
export { DealModal } from './deal/deal-modal';
export { PromotionsModal } from './list/promotions-modal';
export { ComboModal } from './upsells/combo-modal';
export { UpsellModal } from './upsells/upsell-modal';
export { WelcomeGiftModal } from './welcome-gift-modal';
