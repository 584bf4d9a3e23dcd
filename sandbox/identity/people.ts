import { createHash, randomInt, randomUUID } from 'node:crypto';
import type { Customer } from '@/core/model/customer';
import type { AuthUser, Provider } from '@/platform/auth/contract';

/** That of every sample customer; the sandbox's page shows it. */
export const samplePassword = 'pizza-night';

export const digest = (password: string) => createHash('sha256').update(password).digest('hex');

export type Person = { user: AuthUser; passwordDigest?: string };

/** What can be chosen to happen; the first of each is how the sandbox begins. */
export const outcomes = {
  /** In the screens of Google, Facebook and Apple. */
  provider: ['accepted', 'cancelled', 'no-email', 'failed'],
  /** To a texted code: it is typed, the phone reads it at once or after three seconds, it expires, it isn't sent. */
  code: ['typed', 'read', 'read-late', 'expired', 'failed'],
} as const;

export type Outcomes = { [Key in keyof typeof outcomes]: (typeof outcomes)[Key][number] };

/** Whom each provider knows on this device. */
export const socialPeople: Record<Provider, { email: string; givenName: string; familyName: string }> = {
  google: { email: 'zoe@example.com', givenName: 'Zoe', familyName: 'Park' },
  facebook: { email: 'leo@example.com', givenName: 'Leo', familyName: 'Marsh' },
  apple: { email: 'x7k2q@privaterelay.appleid.com', givenName: 'Ivy', familyName: 'van Dyke' },
};

const nobody = { displayName: null, email: null, phoneNumber: null, photoUrl: null, providers: [] };

/** Those who have an account with the authentication service, and what it has texted them. */
export class People {
  all: Person[] = [];
  /** The latest first. */
  texts: { id: string; number: string; digits: string; expired: boolean }[] = [];
  chosen: Outcomes = { provider: 'accepted', code: 'typed' };

  constructor(customers: Customer[]) {
    for (const { firebase_id: id, email = null, verified_number } of customers) {
      if (!id) continue;
      const person = this.add({ id, email, providers: [{ id: 'password', email }] }, samplePassword);
      if (verified_number) this.link(person, `+61${verified_number.slice(1)}`);
    }
  }

  where = (holds: (user: AuthUser) => boolean) => this.all.find(({ user }) => holds(user));

  withEmail = (email: string) => this.where((user) => user.email === email.toLowerCase());

  add(user: Partial<AuthUser>, password?: string): Person {
    const person = { user: { id: randomUUID(), ...nobody, ...user }, passwordDigest: password && digest(password) };
    this.all.push(person);
    return person;
  }

  link({ user }: Person, number: string | null) {
    const others = user.providers.filter(({ id }) => id !== 'phone');
    user.phoneNumber = number;
    user.providers = number ? [...others, { id: 'phone', email: null }] : others;
  }

  text(number: string) {
    const digits = String(randomInt(100_000, 1_000_000));
    this.texts.unshift({ id: randomUUID(), number, digits, expired: this.chosen.code === 'expired' });
    return this.texts[0];
  }
}
