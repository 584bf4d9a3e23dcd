import type { ComponentType } from 'react';
import { isExactlyTrue } from '@/core/theme';
import { loadedLater } from '@/ui/loaded-later';

type Parts = {
  ItemAdded?: ComponentType;
  /** Until it is built, a first start goes on as if it had been completed. */
  OnBoardingAlt?: ComponentType<{ completeOnboarding: () => void }>;
  /** Until it is built, a kiosk opens the menu. */
  KioskHome?: ComponentType<{ shouldReconnectReader: boolean }>;
};

/** What the first scene will draw once it is built; it is then imported like the rest. */
export const parts: Parts = {};

export const TabsLayout = loadedLater(async () => (await import('@/features/home/tabs/tabs-layout')).TabsLayout);

export const ProductTypes = loadedLater(
  async () => (await import('@/features/menu/menu-screen/product-types')).ProductTypes,
);

/** Fetches the code of the home that the theme asks for, so that it is drawn at once. */
export async function loadHome() {
  if (isExactlyTrue('menu,show_tab_menu')) await TabsLayout.load();
}

export const DeepLinkHandler = loadedLater(async () => (await import('@/app/links/deep-link-handler')).DeepLinkHandler);
