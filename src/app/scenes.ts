import { loadedLater } from '@/ui/loaded-later';
import type { SceneTable } from './router/contract';
import { Auth } from './start/auth';

/**
 * The scenes whose screens exist. All but the first are loaded later, with a line such as
 * `checkout: loadedLater(async () => (await import('@/features/checkout/checkout')).Checkout)`.
 */
export const scenes: SceneTable = {
  auth: Auth,
  productTypes: loadedLater(async () => (await import('@/features/menu/menu-screen/product-types')).ProductTypes),
  productItems: loadedLater(async () => (await import('@/features/menu/product-items/product-items')).ProductItems),
};

/** Called once the first screen stands, it lets the others open without a wait. */
export function loadScenes() {
  for (const screen of Object.values(scenes)) if ('load' in screen) void (screen.load as () => Promise<void>)();
}
