import type { ComponentType, RefObject } from 'react';
import type { View } from 'react-native';
import type { Company, SiteAlert } from '@/core/model/company';
import type { SignedInCustomer } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import { isExactlyTrue } from '@/core/theme';
import { Welcome } from '@/features/home/welcome/welcome';
import { loadedLater } from '@/ui/loaded-later';

type OfStart = { company: Company | null; alerts: SiteAlert[] };

/** What a push message leads to. */
type Route = { route: string | null; props: string | null };

type Parts = {
  Welcome: ComponentType<OfStart & { navigateToMenu: (later?: unknown) => void }>;
  TabsLayout: ComponentType<OfStart & Route & { parentRef: RefObject<View | null>; user: SignedInCustomer }>;
  /** The menu, a sheet over the welcome screen. */
  ProductTypes: ComponentType<OfStart & Route & { onClose: () => void }>;
  ProductGroupModal: ComponentType;
  ItemAdded: ComponentType;
  StoreInfoModal: ComponentType;
  WelcomeGiftModal: ComponentType<{ company: Company | null; promotion_id: Id; closeModal: () => void }>;
  /** Null until it is built: a first start then goes on as if it had been completed. */
  OnBoardingAlt: ComponentType<{ company: Company | null; completeOnboarding: () => void }> | null;
  /** Null until it is built: a kiosk then opens the menu. */
  KioskHome: ComponentType<{ shouldReconnectReader: boolean }> | null;
};

const notBuilt = () => null;

/**
 * The screens and sheets that the first scene is put together from. One joins with a line such as
 * `Welcome: loadedLater(async () => (await import('@/features/home/welcome')).Welcome)`.
 */
export const parts: Parts = {
  Welcome,
  TabsLayout: loadedLater(async () => (await import('@/features/home/tabs/tabs-layout')).TabsLayout),
  ProductTypes: loadedLater(async () => (await import('@/features/menu/menu-screen/product-types')).ProductTypes),
  ProductGroupModal: loadedLater(
    async () => (await import('@/features/menu/product-group/product-group-modal')).ProductGroupModal,
  ),
  ItemAdded: notBuilt,
  StoreInfoModal: notBuilt,
  WelcomeGiftModal: notBuilt,
  OnBoardingAlt: null,
  KioskHome: null,
};

/** Fetches the code of the home that the theme asks for, so that it is drawn at once. */
export async function loadHome() {
  const home = isExactlyTrue('menu,show_tab_menu') ? parts.TabsLayout : parts.Welcome;
  if ('load' in home) await (home.load as () => Promise<void>)();
}

export const DeepLinkHandler = loadedLater(async () => (await import('@/app/links/deep-link-handler')).DeepLinkHandler);
