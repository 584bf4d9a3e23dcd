import type React from 'react';
import type { MenuHostProps } from '@/features/menu/menu-screen/product-types';

type Places = {
  /** The rewards of the selected site. */
  RewardsHub: {
    drawerMode: boolean;
    /** Whether the customer sees it. */
    focused: boolean;
    startOrder: () => void;
    closeScreen: () => void;
    showSiteList: () => void;
    hideSiteList: () => void;
    showSignUpModal?: () => void;
  };
  ClubTab: { startOrder: () => void; showStravaModal: () => void; showSignUpModal: () => void };
  /** The account, a drawer from the left. */
  AccountModal: {
    showAccount: boolean;
    /** Where it stands at first. */
    initialPosition?: { x: number; y: number };
    lockDrag: boolean;
    onClose: () => void;
    startOrder: () => void;
  };
  /** A map of the sites to choose from. */
  StoreSelectorMapView: MenuHostProps;
  BirthdayModal: { closeModal: () => void };
  StravaModal: { closeModal: () => void };
  LastOrderModal: { closeModal: () => void };
};

/** What other subjects draw in the homes. A place that is still empty draws nothing, and nothing leads there. */
export const places: { [Name in keyof Places]?: React.ComponentType<Places[Name]> } = {};
