/*
 * Answers authentication requests from the sandbox's people, with each operation served as a POST
 * under its own name. The request's body goes to the operation together with the shared people,
 * and the result returns as `answer`; a refusal is thrown instead. Signing in by phone takes two
 * requests: `text` makes a code, then `code` or `link` spends it. A provider takes two as well:
 * `identify` hands out a credential, which `provider` turns into a user.
 */
import type { CodeNews, Provider } from '@/platform/auth/contract';
import { routes } from '../operations/routes';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { digest, type Outcomes, type People, type Person, socialPeople } from './people';

/** `asking` is who is signed in on the device. */
type Request = Record<'asking' | 'email' | 'password' | 'current' | 'next' | 'number' | 'id' | 'digits', string> & {
  provider: Provider;
  /**
   * The credential that `identify` gives out is just the provider's name, so it can be looked up
   * directly.
   */
  credential: Provider;
};

/** In the words that the real service has today. */
const refuse = (code: string): never => {
  // Since this never returns, callers can put it after `??` or in a conditional and keep the
  // checked value's type.
  throw new Refusal(`auth/${code}`, 'The authentication service refuses this.');
};

const wellFormed = (email: string) => (/^[^@\s]+@[^@\s]+$/.test(email) ? email.toLowerCase() : refuse('invalid-email'));

const strong = (password: string) => (password.length >= 6 ? password : refuse('weak-password'));

const signedIn = (people: People, asking: string) =>
  people.where(({ id }) => id === asking) ?? refuse('no-current-user');

/**
 * An unknown person, an account without a password and a wrong password all get the same refusal.
 */
const proven = (person: Person | undefined, password: string) =>
  person?.passwordDigest === digest(password) ? person : refuse('invalid-credential');

/** The number to which the code was texted. A code serves once. */
function spend(people: People, { id, digits }: Request) {
  // Wrong digits leave the code usable. Only a match marks it expired, so a second use is refused
  // as `session-expired`.
  const text = people.texts.find((each) => each.id === id) ?? refuse('invalid-verification-id');
  if (text.expired) refuse('session-expired');
  if (text.digits !== digits) refuse('invalid-verification-code');
  text.expired = true;
  return text.number;
}

/** What the phone hears of a texted code, and after how many milliseconds. */
function storyOf(outcome: Outcomes['code'], id: string): { news: CodeNews; after: number }[] {
  // `failed` doesn't get this far, since `text` refuses it. `expired` sounds the same as `typed`
  // until the code is spent.
  const sent = { news: { kind: 'sent', id }, after: 0 } as const;
  if (outcome === 'read') return [{ news: { kind: 'proven' }, after: 0 }];
  if (outcome === 'read-late') return [sent, { news: { kind: 'proven' }, after: 3000 }];
  // When Android gives up waiting for the message, it says once more that it was sent.
  return [sent, { ...sent, after: 60_000 }];
}

/**
 * Looking at the first provider is enough, because linking a number puts the phone after the
 * others.
 */
const knownBy = (people: People, provider: Provider) =>
  people.where(({ providers }) => providers[0]?.id === `${provider}.com`);

const operations: Record<string, (people: People, request: Request) => unknown> = {
  password: (people, { email, password }) => proven(people.withEmail(wellFormed(email)), password).user,
  create: (people, request) => {
    const email = wellFormed(request.email);
    if (people.withEmail(email)) refuse('email-already-in-use');
    // `strong` runs before `add`, so a weak password leaves no account behind.
    return people.add({ email, providers: [{ id: 'password', email }] }, strong(request.password)).user;
  },
  reset: (people, { email }) => (people.withEmail(wellFormed(email)) ? 'done' : refuse('user-not-found')),
  change: (people, { asking, current, next }) => {
    // The current password is checked first: if it is wrong, that is the refusal, even when the
    // next one is too short.
    proven(signedIn(people, asking), current).passwordDigest = digest(strong(next));
    return 'done';
  },
  delete: (people, { asking }) => {
    // `signedIn` throws for an unknown person; otherwise an index of -1 would remove the last
    // account.
    people.all.splice(people.all.indexOf(signedIn(people, asking)), 1);
    return 'done';
  },

  identify: (people, { provider }) => {
    const outcome = people.chosen.provider;
    if (outcome === 'failed') refuse('internal-error');
    // These two are answers, not errors. Without an email only Facebook stops; the others carry on
    // as if accepted.
    if (outcome === 'cancelled' || (outcome === 'no-email' && provider === 'facebook')) return outcome;
    if (provider !== 'apple') return { credential: provider };
    const { givenName, familyName } = socialPeople.apple;
    // Apple gives a name only the first time, so a known account gets empty names.
    const names = knownBy(people, provider) ? { givenName: '', familyName: '' } : { givenName, familyName };
    return { credential: provider, names };
  },
  provider: (people, { credential: provider }) => {
    const known = knownBy(people, provider);
    // Comes before the check on emails, which would otherwise refuse returning people because of
    // their own address.
    if (known) return known.user;
    const { email, givenName, familyName } = socialPeople[provider];
    if (people.withEmail(email)) refuse('account-exists-with-different-credential');
    const displayName = provider === 'apple' ? null : `${givenName} ${familyName}`;
    return people.add({ email, displayName, providers: [{ id: `${provider}.com`, email }] }).user;
  },

  text: (people, { number }) => {
    if (!/^\+\d{8,15}$/.test(number)) refuse('invalid-phone-number');
    if (people.chosen.code === 'failed') refuse('quota-exceeded');
    return storyOf(people.chosen.code, people.text(number).id);
  },
  code: (people, request) => {
    const number = spend(people, request);
    const person = people.where(({ phoneNumber }) => phoneNumber === number) ?? people.add({});
    // For somebody already known this replaces the phone entry with the same one, so it isn't
    // doubled.
    people.link(person, number);
    return person.user;
  },
  link: (people, request) => {
    const person = signedIn(people, request.asking);
    // The old number comes off first; otherwise people who confirm their own number again would be
    // found below and refused.
    people.link(person, null);
    const number = spend(people, request);
    if (people.where(({ phoneNumber }) => phoneNumber === number)) refuse('credential-already-in-use');
    people.link(person, number);
    return person.user;
  },
};

/** Stands in for the authentication service and the providers, and misbehaves like the backend when it is told to. */
export const identity = (sandbox: Sandbox) => {
  const service = routes().use(sandbox.misbehaviour.spoil);
  for (const [name, operation] of Object.entries(operations)) {
    service.post(`/${name}`, async (c) => c.json({ answer: operation(sandbox.people, await c.req.json()) }));
  }
  return service;
};
