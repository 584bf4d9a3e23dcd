import type { Id } from './id';

/** A kiosk as the backend keeps it. */
export type KioskRecord = {
  id: Id;
  name: string;
  site_id: Id;
  device_id: string;
  /** Where its card readers are connected. */
  stripe_location_id?: string;
};

export type KioskPaymentIntent = { payment_intent_id: string; client_secret: string };
