import { onSandboxEvent } from '@/platform/sandbox/events';
import { sandboxAddress } from '@/platform/sandbox/sheet';
import { settings } from '@/platform/settings';
import type { AskReaderPermissions, CardReaderProviderProps, CardReaders } from './contract';

let fetchToken: CardReaderProviderProps['fetchToken'] | undefined;

export function CardReaderProvider(props: CardReaderProviderProps) {
  fetchToken = props.fetchToken;
  return props.children;
}

/** In a browser only the sandbox has a card reader. */
async function ask(operation: string, body: object = {}) {
  if (!settings.sandbox) throw new Error('A browser has no card reader.');
  const { answer, errors } = await fetch(sandboxAddress(`/reader/${operation}`), {
    method: 'POST',
    body: JSON.stringify(body),
  })
    .then((reply) => reply.json())
    .catch(() => ({}));
  if (answer === undefined) throw new Error(errors?.detail ?? "The card reader doesn't answer.");
  return answer ?? undefined;
}

export const cardReaders: CardReaders = {
  initialise: () => ask('initialise'),
  connected: () => ask('connected'),
  discover: () => ask('discover'),
  cancelDiscover: () => ask('cancel-discover'),
  async connectUsb({ serialNumber }, locationId) {
    if (fetchToken && !(await fetchToken())) throw new Error("A connection token couldn't be fetched.");
    await ask('connect', { serialNumber, locationId });
  },
  installUpdate: () => ask('update'),
  retrieveIntent: (clientSecret) => ask('intent', { clientSecret }),
  collect: ({ id }) => ask('collect', { id }),
  cancelCollect: () => ask('cancel-collect'),
  process: ({ id }) => ask('process', { id }),
  listen: (listener) => onSandboxEvent('reader', ({ event }) => listener(event)),
};

export const askReaderPermissions: AskReaderPermissions = async () => (settings.sandbox ? 'granted' : 'no-location');
