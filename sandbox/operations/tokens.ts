/*
 * Gives out and reads the access tokens. giveToken checks that the app knows the client id and the
 * salt, then packs the person and the end time into a text and adds a seal made with the same
 * salt. readToken makes the seal again and compares it before it believes the text. No token is
 * stored, so changing the salt makes all earlier ones invalid.
 */
import { createHash, createHmac } from 'node:crypto';
import { readBrand } from '@/platform/settings/read';
import type { Clock } from '../clock';
import { Refusal } from '../refusal';

const app = readBrand({});
/**
 * One hour in seconds. A token given at second 1000 is still good at 4600 and has expired at 4601.
 */
const life = 60 * 60;

type Pass = {
  firebase_id?: string;
  /** Unix seconds. */
  until: number;
};

export type TokenRequest = {
  client_id: string;
  code_verifier: string;
  code_challenge: string;
  firebase_id?: string;
};

const seal = (text: string) => createHmac('sha256', app.JWT_SALT).update(text).digest('base64url');

/** A token says by itself whom it serves, so it outlives a restart of the sandbox. */
export function giveToken({ client_id, code_verifier, code_challenge, firebase_id }: TokenRequest, clock: Clock) {
  // The hash covers the verifier followed by the salt, written in hex. The app has to join them in
  // the same order to get the same challenge.
  const expected = createHash('sha256').update(`${code_verifier}${app.JWT_SALT}`).digest('hex');
  if (client_id !== app.ACCESS_TOKEN || code_challenge !== expected) {
    throw new Refusal('INVALID_CLIENT', 'This app is not known here.', 401);
  }
  const pass: Pass = { firebase_id, until: clock.seconds() + life };
  // base64url has no dot among its characters, so the dot that joins text and seal can also part
  // them again.
  const text = Buffer.from(JSON.stringify(pass)).toString('base64url');
  return { token: `${text}.${seal(text)}`, expires_at: pass.until };
}

/** The signed-in person for whom a request's token was given, or undefined for nobody. */
export function readToken(authorization: string | undefined, clock: Clock): string | undefined {
  // Without a header the list is empty and both parts are undefined, which the next check refuses.
  const [text, signature] = authorization?.replace(/^Bearer /, '').split('.') ?? [];
  // Must come before the text is parsed, so that a changed person or end time is never read.
  if (!text || signature !== seal(text)) throw new Refusal('INVALID_TOKEN', 'Ask for an access token first.', 401);
  const { firebase_id, until }: Pass = JSON.parse(Buffer.from(text, 'base64url').toString());
  if (clock.seconds() > until) throw new Refusal('EXPIRED_TOKEN', 'The access token has expired.', 401);
  return firebase_id;
}

/**
 * The whole header has to match, including the word Bearer; a missing header gives false.
 */
export const isClientId = (authorization: string | undefined) => authorization === `Bearer ${app.ACCESS_TOKEN}`;

export const isCrashlogKey = (authorization: string | undefined) => authorization === `Bearer ${app.CRASHLOG_KEY}`;
