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
  };
  ClubTab: { startOrder: () => void };
  /** The account, as a page of the tabs. */
  AccountPage: { startOrder: () => void };
  /** A map of the sites to choose from. */
  StoreSelectorMapView: MenuHostProps;
};

/** What other subjects draw in the homes. A place that is still empty draws nothing, and nothing leads there. */
export const places: { [Name in keyof Places]?: React.ComponentType<Places[Name]> } = {};
