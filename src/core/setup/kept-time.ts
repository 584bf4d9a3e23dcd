import { isCartEmpty } from '@/core/cart/cart-total';
import { store } from '@/core/state/store';
import { initialOrderTime, type OrderTime } from '@/core/time/order-time';

let kept = initialOrderTime;

/** Whoever scans a table's code is hungry now. What they choose after that counts. */
export const dropKeptTime = () => {
  kept = initialOrderTime;
};

/** Another cart begins with ASAP. */
const dropForNewCart = () => isCartEmpty(store.getState().orderItems) && dropKeptTime();

store.subscribe(dropForNewCart);

/** Keeps the time that the customer chose as checkout closes: they may only go back to the menu for more. */
export function keepTime(time: OrderTime) {
  kept = time.at && !time.proposed ? time : initialOrderTime;
  dropForNewCart();
}

/** The time that checkout opens with. */
export const keptTime = () => kept;
