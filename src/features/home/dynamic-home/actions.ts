import { promoPoints } from '@/core/cart/cart-total';
import { findById, type Id } from '@/core/model/id';
import { isAvailableAt } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { openProduct } from '@/core/session/open-product';
import { store } from '@/core/state/store';

/** Where the tabbed home leads. */
export type HomeRoutes = { routeToOrder: () => void; routeToRewards: () => void };

function routeToProduct(productId: Id, categoryId: Id) {
  const product = findById(findById(store.getState().menu, categoryId)?.products, productId);
  if (product) openProduct(product, { categoryID: product.category_id });
}

/** Whether the customer's points don't reach for a reward. Without points or a price for it, it is open. */
export function isLocked(promotion: Promotion) {
  const { user, orderItems, selectedStore } = store.getState();
  const price = Number.parseFloat(String(findById(promotion.sites, selectedStore)?.loyalty_price));
  const points = Number.parseFloat(String(user ? user.loyalty_points : undefined));
  return price > points - promoPoints(orderItems);
}

function routeToPromo(promotionId: Id, routeToOrder: () => void) {
  const { promotions, selectedStore } = store.getState();
  const offered = promotions.filter((each) => each.visible === true && isAvailableAt(each, selectedStore));
  const promotion = findById(offered, promotionId);
  if (!promotion) return;
  if (isLocked(promotion)) {
    navigation.open('rewardLockedModal', {
      title: 'Unlock this reward',
      body: "Earn 10 coins for every $1 spent.\nYou're almost there.",
    });
    return;
  }
  navigation.open('rewardModal', {
    reward: promotion,
    locked: false,
    onRedeemCredits: (reward: Promotion) =>
      navigation.open('redeemCreditsSuccessModal', { startOrder: routeToOrder, item: null, reward }),
  });
}

/** What a touchable element may do; its data names one of these, and nothing else. */
export function handleOnPress(props: Record<string, unknown>, { routeToOrder, routeToRewards }: HomeRoutes) {
  switch (props.onPress) {
    case 'route_to_order':
      return routeToOrder();
    case 'route_to_rewards':
      return routeToRewards();
    case 'route_to_orderHistory':
      return navigation.open('orderHistory');
    case 'route_to_product':
      return routeToProduct(props.product_id as Id, props.category_id as Id);
    case 'route_to_promo':
      return routeToPromo(props.promo_id as Id, routeToOrder);
  }
}
