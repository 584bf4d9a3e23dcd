import type React from 'react';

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
};

/** What other subjects draw in the homes. A place that is still empty draws nothing, and nothing leads there. */
export const places: { [Name in keyof Places]?: React.ComponentType<Places[Name]> } = {};
