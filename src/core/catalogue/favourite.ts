import { api } from '@/core/backend';
import type { Id } from '@/core/model/id';
import { signedInId } from '@/core/session/customer';
import { store } from '@/core/state/store';
import { fetchMenu } from './menu';

/** Marks a product as the customer's favourite, or takes the mark off; answers whether the backend did. The menu follows. */
export async function saveFavourite(product_id: Id, isFavourite: boolean): Promise<boolean> {
  const { company } = store.getState();
  const customer_id = signedInId();
  if (!company || !customer_id) return false;
  const send = isFavourite ? api.addFavourite : api.removeFavourite;
  if ((await send({ company: company.id, product_id, customer_id })) !== 'SUCCESS') return false;
  void fetchMenu();
  return true;
}
