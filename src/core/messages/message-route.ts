import { findById, type Id } from '@/core/model/id';
import { type Category, isAvailableAt } from '@/core/model/menu';
import type { PushMessageData, PushTargets } from '@/core/model/message';
import { navigation } from '@/core/navigation';
import type { ProductItemsProps, SceneKey, SceneParams } from '@/core/navigation/scenes';
import { setShowMenu } from '@/core/state/actions';
import { store } from '@/core/state/store';

const asRecord = (props: PushMessageData['props']): PushTargets => {
  if (typeof props !== 'string') return props ?? {};
  try {
    return JSON.parse(props) ?? {};
  } catch {
    return {};
  }
};

/** The records that a message's route leads to: each an id, or null. */
export function pushTargets(props: PushMessageData['props']) {
  const { payload_department_key, payload_product_key, payload_promotion_key } = asRecord(props);
  return {
    category: payload_department_key || null,
    product: payload_product_key || null,
    promotion: payload_promotion_key || null,
  };
}

type MenuAtSite = { menu: Category[]; selectedStore: Id | null };

/** The category that a message names, with what the site sells of it; null where the menu has no such category. */
export function categoryRouteProps(props: PushMessageData['props'], context: MenuAtSite): ProductItemsProps | null {
  const { category: department, product } = pushTargets(props);
  // A product decides alone, even where the message names a category as well.
  const category = product
    ? context.menu.find(({ products }) => findById(products, product))
    : department && findById(context.menu, department);
  if (!category || (category.name ?? null) === null) return null;
  const allProducts = category.products ?? [];
  return {
    categoryID: product ? category.id : (department as Id),
    categoryTitle: category.name,
    products: allProducts.filter((each) => isAvailableAt(each, context.selectedStore)),
    allProducts,
    payload_product_key: product,
  };
}

type SceneWithoutProps = { [Key in SceneKey]: object extends SceneParams<Key> ? Key : never }[SceneKey];

const forEverybody: SceneWithoutProps[] = [
  'challenges',
  'checkout',
  'clubRewards',
  'code',
  'connectingStravaInfo',
  'promotions',
  'qrScanner',
  'rewardsHub',
  'support',
];

const forCustomers: SceneWithoutProps[] = [
  'account',
  'addCard',
  'birthday',
  'coinSpin',
  'customerDetails',
  'notificationPreferences',
  'notifications',
  'orderHistory',
  'payInStore',
  'paymentMethods',
  'paymentsAndCredits',
  'referFriends',
  'rewardsBalance',
  'savedAddresses',
  'statusLevels',
  'strava',
];

function openActiveOrder() {
  const [order] = store.getState().activeOrders;
  if (order) navigation.open('orderStatusModal', { modalMode: false, order });
}

const isSignedIn = () => store.getState().user !== false;

/** What a message may open. Other scenes need props that no message carries, or belong to the staff. */
const openers = new Map<string, (category: ProductItemsProps) => void>([
  ...forEverybody.map((key) => [key, () => navigation.open(key)] as const),
  ...forCustomers.map((key) => [key, () => isSignedIn() && navigation.open(key)] as const),
  ['productItems', (category) => navigation.open('productItems', category)],
  ['productTypes', () => store.dispatch(setShowMenu(true))],
  ['orderStatus', openActiveOrder],
  ['orderStatusModal', openActiveOrder],
  ['signUp', () => isSignedIn() || navigation.open('signUp', { step: 'sign-up' })],
]);

/** Goes where a message's route leads, if it names a category of the menu. */
export function openRoute(route: string, props: PushMessageData['props']) {
  const category = categoryRouteProps(props, store.getState());
  const open = openers.get(route);
  if (!open) console.info(`A message can't open "${route}"`);
  else if (category) open(category);
}
