import type React from 'react';
import type { Animated } from 'react-native';
import type { SiteAlert } from '@/core/model/company';
import type { LoyaltyScheme } from '@/core/model/loyalty';
import type { ActiveOrder } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import type { OrderSetup } from '@/core/session/order-setup';
import type { HalfHalfOffer } from '@/features/menu/category-block/half-half';

/** A punch card as its sheet explains it. */
export type PunchCard = {
  title?: string;
  description?: string;
  image?: string;
  icon?: string;
  name?: string;
  /** How many fill the card. */
  items?: number | string;
  usedItems: number;
};

/** What a customer may lack for a promotion. */
type PromotionGates = { showSignUpModal: () => void; showVerifyMobileModal: () => void };

type Places = {
  /** Order type, site and address. */
  OrderTypeModal: {
    alerts: SiteAlert[];
    /** It can't be left without an answer. */
    newOrderSession: boolean;
    /** Every order type is offered, whichever was chosen before; as `newOrderSession` unless given. */
    isNewOrder?: boolean;
    /** Unix seconds of the server's clock. */
    serverTime: number | null;
    onSiteChange: (site: Site) => void;
    onSave: (setup: OrderSetup) => void;
    openReorder: () => void;
    closeModal: () => void;
  };
  PromotionsCarousel: {
    routeToAccount: () => void;
    mobileVerify: () => void;
    routeToOrderHistory: () => void;
    openPromotions: () => void;
  };
  PromotionsModal: PromotionGates & { closeModal: () => void };
  /** Follows the store's `dealModal`. */
  DealModal: PromotionGates;
  AccountModal: { showAccount: boolean; onClose: () => void };
  HalfHalfModal: HalfHalfOffer & { onClose: () => void };
  LoyaltyCounter: {
    loyalty: LoyaltyScheme[];
    top: number;
    translateY: Animated.AnimatedInterpolation<number>;
    openSignUp: () => void;
    onPress: (card: PunchCard) => void;
  };
  PunchCardModal: { modal: PunchCard; onClose: () => void };
  /** The state of an order in a few words. */
  OrderStatus: { mode: 'banner'; order: ActiveOrder; makeTime?: number };
  /** The customer's last order as a card. */
  ReorderFromMenu: { onPress?: () => void };
  /** Decides by itself when to offer something. */
  Upsells: object;
};

/** What other subjects draw in the menu. A place that is still empty draws nothing. */
export const places: { [Name in keyof Places]?: React.ComponentType<Places[Name]> } = {};
