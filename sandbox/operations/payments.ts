/*
 * Starts two kinds of payment for an order's total: a link to the sandbox's own PayPal approval
 * page, and a payment intent whose id comes from giveOut.
 */
import type { Id } from '@/core/model/id';
import type { KioskPaymentIntent } from '@/core/model/kiosk';
import { giveOut } from '../providers/charges';
import type { Sandbox } from '../sandbox';
import { routes } from './routes';

export const payments = (sandbox: Sandbox) =>
  routes()
    .post('/company/:company/paypal', async (c) => {
      const { order_total } = await c.req.json<{ order_total: number; site_id: Id | null; app_id: string }>();
      // The total is written with two decimals, so 7.5 becomes total=7.50.
      return c.json({ link: `${sandbox.url}/paypal/approve?total=${order_total.toFixed(2)}` });
    })
    .post('/company/:company/paymentintent', async (c) => {
      const { order_total } = await c.req.json<{ order_total: number }>();
      const id = giveOut(sandbox.records, 'pi_', { amount: order_total });
      // The secret follows from the id, so it needs no place of its own in the records.
      return c.json({ payment_intent_id: id, client_secret: `${id}_secret` } satisfies KioskPaymentIntent);
    });
