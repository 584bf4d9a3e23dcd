import type { SceneKey } from '@/core/navigation/scenes';

/** The scenes that a swipe from the edge leaves. Only iOS has it. */
const leftBySwipe: SceneKey[] = [
  'productItems',
  'orderHistory',
  'orderHistoryItem',
  'paymentMethods',
  'notifications',
  'customerDetails',
  'savedAddresses',
  'rewardsHub',
  'statusLevels',
  'paymentsAndCredits',
  'updateAddress',
  'updateCard',
  'payInStoreConfirmed',
  'support',
  'supportForm',
  'referFriends',
  'notificationPreferences',
];

export const hasBackSwipe = (scene: SceneKey) => leftBySwipe.includes(scene);
