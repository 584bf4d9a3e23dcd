import { api } from '@/core/backend';
import { Lifetime } from '@/core/lifetime/lifetime';
import { store } from '@/core/state/store';
import { inAppBrowser } from '@/platform/in-app-browser';
import { links } from '@/platform/links';
import { orderFailed, providerFailed } from './messages';
import { type Due, type PaymentCallbacks, type PaymentResult, withPaymentTimeout } from './payment';

function readReturnLink(url: string): PaymentResult {
  const token = url.match(/\?order_id=([^&]+)/)?.[1];
  const authorization_id = url.match(/&authorization_id=(.*)/)?.[1];
  return url.includes('paypal_success') && token ? { paid: { token, authorization_id } } : { failed: orderFailed };
}

/** The link by which PayPal's page returns to the app; null where the customer closed the page. */
async function returnFrom(page: string, { signal, away }: PaymentCallbacks) {
  const life = new Lifetime();
  try {
    return await new Promise<string | null>((resolve, reject) => {
      life.add(
        links.onLink(({ url }) => {
          if (!url) return;
          resolve(url);
          inAppBrowser.closeAuth();
        }),
      );
      signal.addEventListener('abort', () => resolve(null));
      // Without an in-app browser the page opens in the system's, which doesn't report when it is closed.
      const openOutside = () => links.open(page).then(() => life.ended || away(), reject);
      inAppBrowser.openAuth(page).then(resolve, openOutside);
    });
  } finally {
    life.end();
  }
}

/** The customer approves on PayPal's page; the backend charges with the order. */
export async function payWithPaypal({ total, siteId }: Due, callbacks: PaymentCallbacks): Promise<PaymentResult> {
  const { company } = store.getState();
  const reply = company ? await withPaymentTimeout(api.getPaypalUrl(company.id, total, siteId)) : 'REQUEST_FAILED';
  if (reply === 'REQUEST_FAILED' || !reply.link) return { failed: providerFailed };
  try {
    const link = await returnFrom(reply.link, callbacks);
    return link === null ? 'cancelled' : readReturnLink(link);
  } catch (cause) {
    console.warn('PayPal error', cause);
    return { failed: providerFailed };
  }
}
