import * as cardsAndAddresses from './cards-and-addresses';
import * as catalogue from './catalogue';
import { getNewToken, resolveToken } from './client';
import * as customers from './customers';
import * as kioskAndSupport from './kiosk-and-support';
import * as orders from './orders';

/** Everything the app asks of its backend. No operation rejects: a failure is a result. */
export const api = {
  resolveToken,
  getNewToken,
  ...catalogue,
  ...customers,
  ...cardsAndAddresses,
  ...orders,
  ...kioskAndSupport,
};
