import { auth } from '@/platform/auth';
import { randomId, sha256 } from '@/platform/crypto';
import { device } from '@/platform/device';
import { settings } from '@/platform/settings';
import { serverTime } from './server-time';

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

/** The token endpoint's answer, with what is needed to know how long it serves. */
type AccessTokenRecord = {
  token: string;
  /** Unix seconds of the server's clock. */
  expires_at: number;
  /** Whom the request named, or undefined for nobody. */
  firebase_id: string | undefined;
};

let slot: AccessTokenRecord | null = null;

/** Makes the next request ask for a token of its own. */
export const forgetToken = () => {
  slot = null;
};

const commonHeaders = (bearer: string) => ({
  'Content-Type': 'application/json',
  Accept: 'application/json',
  Authorization: `Bearer ${bearer}`,
  'Cache-Control': 'no-cache, no-store, must-revalidate',
  Pragma: 'no-cache',
  Expires: '0',
});

const versionHeaders = {
  'App-Store-Version': device.appVersion,
  'App-Build-Version': settings.APP_BUILD_VERSION,
};

export const headers = (bearer: string) => ({ ...commonHeaders(bearer), ...versionHeaders });

export const warn = (name: string, cause: unknown) => console.warn(`${name} error`, cause);

/** Whether a reply refuses; its HTTP status says nothing. It throws for null, which is no reply. */
const refuses = (reply: object): reply is { errors: { code?: string } | null } =>
  typeof reply === 'object' && 'errors' in reply;

type TokenReply = Omit<AccessTokenRecord, 'firebase_id'>;

/** A request over a connection that has gone fails within so many milliseconds. */
const soon = 5000;

const requestToken = async (firebaseId: string | undefined): Promise<TokenReply | 'REQUEST_FAILED'> => {
  const ask = async () => {
    const verifier = randomId();
    return fetch(`${settings.PLENWICK_API_URL}/authorize.json`, {
      method: 'POST',
      headers: headers(randomId()),
      body: JSON.stringify({
        client_id: settings.ACCESS_TOKEN,
        code_verifier: verifier,
        code_challenge: await sha256(verifier + settings.JWT_SALT),
        firebase_id: firebaseId,
      }),
    });
  };
  const askedAt = Date.now();
  try {
    const reply = await ask().catch((cause) => {
      // An iPhone may send this over a connection that went while the app was away, and repeats only a GET by itself.
      // A phone that fell asleep over it hears of the failure hours later: an order that waits for the token must not
      // go out then.
      if (Date.now() - askedAt > soon) throw cause;
      return ask();
    });
    const body = await reply.json();
    return refuses(body) || !('token' in body) ? 'REQUEST_FAILED' : (body as TokenReply);
  } catch (cause) {
    warn('getJWT', cause);
    return 'REQUEST_FAILED';
  }
};

export const getNewToken = () => requestToken(auth.currentUser()?.id);

/** So many seconds before its end a token is no longer used: a request takes a while to arrive. */
const margin = 30;

const serves = ({ expires_at }: AccessTokenRecord) => serverTime.now() < (expires_at - margin) * 1000;

/** The bearer token for the next request, or "REQUEST_FAILED"; it serves only the person for whom it was given. */
export async function resolveToken(): Promise<string> {
  const firebaseId = auth.currentUser()?.id;
  if (slot && serves(slot) && slot.firebase_id === firebaseId) return slot.token;
  const reply = await requestToken(firebaseId);
  if (reply === 'REQUEST_FAILED') {
    slot = null;
    return reply;
  }
  slot = { ...reply, firebase_id: firebaseId };
  return reply.token;
}

/** The same for a request, which can't be sent without one. */
export async function needToken(): Promise<string> {
  const token = await resolveToken();
  if (token === 'REQUEST_FAILED') throw new Error('No access token');
  return token;
}

/** Writes a path; every value in it is encoded. */
export const path = (texts: TemplateStringsArray, ...values: unknown[]) =>
  texts.reduce((whole, text, index) => `${whole}${encodeURIComponent(String(values[index - 1]))}${text}`);

/** In the order given; a member that is undefined is left out, null is sent as text. */
export type Query = Record<string, unknown>;

const queryText = (query: Query) => {
  const pairs = Object.entries(query).filter(([, value]) => value !== undefined);
  return pairs.length === 0
    ? ''
    : `?${pairs.map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`).join('&')}`;
};

type Request = {
  /** Names the warning in the log. */
  name: string;
  method?: Method;
  path: string;
  query?: Query;
  body?: unknown;
  withoutVersions?: boolean;
  /** Instead of the present customer's. */
  accessToken?: string;
};

/** A reply that nobody has interpreted yet. */
export type Reply = Pick<Response, 'status' | 'json'>;

async function exchange(operation: Request, token: string) {
  const { method = 'GET', path, query = {}, body, withoutVersions } = operation;
  const response = await fetch(`${settings.PLENWICK_API_URL}${path}${queryText(query)}`, {
    method,
    headers: withoutVersions ? commonHeaders(token) : headers(token),
    body: body === undefined ? undefined : JSON.stringify(body),
  });
  const json = response.json();
  const code = await json.then(
    (reply) => reply?.errors?.code,
    () => undefined,
  );
  return {
    reply: { status: response.status, json: () => json } satisfies Reply,
    tokenRefused: response.status === 401 || code === 'EXPIRED_TOKEN' || code === 'INVALID_TOKEN',
  };
}

/**
 * Sends one request with the token, and rejects only when no reply came. Where the backend refuses the token, nothing
 * has happened yet, so the request goes out once more with a new one; but not for another person who signed in meanwhile.
 */
export async function request(operation: Request): Promise<Reply> {
  const { accessToken } = operation;
  const person = auth.currentUser()?.id;
  const token = accessToken ?? (await needToken());
  const { reply, tokenRefused } = await exchange(operation, token);
  if (!tokenRefused || accessToken !== undefined) return reply;
  if (slot?.token === token) forgetToken();
  if (auth.currentUser()?.id !== person) return reply;
  const next = await resolveToken();
  const isTheirs = next !== 'REQUEST_FAILED' && auth.currentUser()?.id === person;
  return isTheirs ? (await exchange(operation, next)).reply : reply;
}

type Operation<Data, Errors, Failed> = Request & {
  // biome-ignore lint/suspicious/noExplicitAny: the reply's form is the backend's promise, which `read` spells out
  read: (reply: any) => Data;
  /** The result of a refusal. */
  errors?: (errors: { code?: string } | null) => Errors;
  /** The result when no usable reply came. */
  failed?: () => Failed;
  /** What the reply null stands for, where it is a reply like any other. */
  nothing?: Data;
  /** Hands a refusal over like any other reply. */
  unjudged?: boolean;
  /** Says nothing in the log when no usable reply came. */
  silent?: boolean;
};

/** Asks the backend for one thing. It never rejects: whatever goes wrong is a result too. */
export async function send<Data, Errors = 'REQUEST_FAILED', Failed = 'REQUEST_FAILED'>({
  read,
  errors = () => 'REQUEST_FAILED' as Errors,
  failed = () => 'REQUEST_FAILED' as Failed,
  nothing,
  unjudged = false,
  silent = false,
  ...operation
}: Operation<Data, Errors, Failed>): Promise<Data | Errors | Failed> {
  try {
    const reply = await (await request(operation)).json();
    if (reply === null && nothing !== undefined) return nothing;
    return refuses(reply) && !unjudged ? errors(reply.errors) : read(reply);
  } catch (cause) {
    if (!silent) warn(operation.name, cause);
    return failed();
  }
}
