import { openProduct } from '@/core/catalogue/open-product';
import { findById, type Id } from '@/core/model/id';
import { navigation } from '@/core/navigation';
import { lacksCoins } from '@/core/promotions/coins';
import { rewardsAtSite } from '@/core/promotions/rewards';
import { readyToAdd } from '@/core/setup/order-session';
import { store } from '@/core/state/store';
import { openReward } from '@/features/loyalty/reward/open-reward';

/** Where the tabbed home leads. */
export type HomeRoutes = { routeToOrder: () => void; routeToRewards: () => void };

async function routeToProduct(productId: Id, categoryId: Id) {
  if (!(await readyToAdd())) return;
  const product = findById(findById(store.getState().menu, categoryId)?.products, productId);
  if (product) openProduct(product, { categoryID: product.category_id });
}

function routeToPromo(promotionId: Id, routeToOrder: () => void) {
  const context = store.getState();
  const reward = findById(rewardsAtSite(context), promotionId);
  if (reward) void openReward(reward, lacksCoins(reward, context) ? 'coins' : null, routeToOrder);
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
