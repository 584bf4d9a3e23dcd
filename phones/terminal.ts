import type { ReactElement } from 'react';
import { settings } from '@/platform/settings';
import { theReader } from '../sandbox/reader/reader';

// The card reader's package, with the sandbox's reader in place of one on USB.

export const ErrorCode = { CANCELED: 'CANCELED' };

type Provider = { tokenProvider: () => Promise<string>; children: ReactElement };
let fetchToken: Provider['tokenProvider'];

export function StripeTerminalProvider({ tokenProvider, children }: Provider) {
  fetchToken = tokenProvider;
  return children;
}

export const requestNeededAndroidPermissions = async () => ({ error: null });

/** As the package does, it answers a failure, and never rejects. */
async function ask(operation: string, body: object = {}) {
  const reply = await fetch(new URL(`/reader/${operation}`, settings.PLENWICK_API_URL).href, {
    method: 'POST',
    body: JSON.stringify(body),
  });
  const { answer, errors } = await reply.json();
  return { answer, error: errors && { code: errors.code, message: errors.detail } };
}

type PaymentIntent = { id: string; status: string };

export const useStripeTerminal = (callbacks: { onUpdateDiscoveredReaders(readers: object[]): void }) => ({
  async initialize() {
    await fetchToken();
    const { answer, error } = await ask('initialise');
    return { reader: answer ?? undefined, error };
  },
  getConnectedReader: async () => (await ask('connected')).answer ?? undefined,
  discoverReaders() {
    setTimeout(callbacks.onUpdateDiscoveredReaders, 10, [theReader]);
    return ask('discover');
  },
  cancelDiscovering: () => ask('cancel-discover'),
  connectReader: ({ reader, locationId }: { reader: typeof theReader; locationId: string }) =>
    ask('connect', { serialNumber: reader.serialNumber, locationId }),
  async retrievePaymentIntent(clientSecret: string) {
    const { answer, error } = await ask('intent', { clientSecret });
    const status = answer?.status === 'open' ? 'requiresPaymentMethod' : 'succeeded';
    return { paymentIntent: answer && { id: answer.id, status }, error };
  },
  collectPaymentMethod: async ({ paymentIntent }: { paymentIntent: PaymentIntent }) => ({
    paymentIntent,
    ...(await ask('collect', { id: paymentIntent.id })),
  }),
  cancelCollectPaymentMethod: () => ask('cancel-collect'),
  confirmPaymentIntent: ({ paymentIntent }: { paymentIntent: PaymentIntent }) =>
    ask('process', { id: paymentIntent.id }),
});
