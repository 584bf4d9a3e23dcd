import { withPaymentTimeout } from './payment';

async function read<Reply>(url: string, request: RequestInit): Promise<Reply> {
  const reply = await fetch(url, request);
  if (reply.status !== 200) throw new Error(`Status ${reply.status}`);
  return reply.json().catch(() => Promise.reject(new Error("The reply can't be read")));
}

/**
 * Asks a card provider; undefined where no reply with the status 200 came in time.
 * Only the error's message is logged, since requests and replies hold card data and keys.
 */
export async function askProvider<Reply>(name: string, url: string, request: RequestInit) {
  try {
    const reply = await withPaymentTimeout(read<Partial<Reply> | null>(url, request));
    if (reply === 'REQUEST_FAILED') throw new Error('No reply in time');
    return reply ?? undefined;
  } catch (cause) {
    console.warn(`${name} error`, (cause as Error).message);
    return undefined;
  }
}
