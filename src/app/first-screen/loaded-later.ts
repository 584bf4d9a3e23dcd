import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { isExactlyTrue } from '@/core/theme';
import { loadedLater } from '@/ui/loaded-later';

export const KioskHome = loadedLater(async () => (await import('@/features/kiosk/home/kiosk-home')).KioskHome);

export const TabsLayout = loadedLater(async () => (await import('@/features/home/tabs/tabs-layout')).TabsLayout);

export const ProductTypes = loadedLater(
  async () => (await import('@/features/menu/menu-screen/product-types')).ProductTypes,
);

export const OnBoardingAlt = loadedLater(async () => (await import('@/features/sign-in')).OnBoardingAlt);

/** Fetches the code of onboarding, and of the home that the theme asks for, so that they are drawn at once. */
export async function loadHome() {
  if (!store.getState().appInstalled) await OnBoardingAlt.load();
  if (inKiosk()) await KioskHome.load();
  else if (isExactlyTrue('menu,show_tab_menu')) await TabsLayout.load();
}

export const DeepLinkHandler = loadedLater(async () => (await import('@/app/links/deep-link-handler')).DeepLinkHandler);
