import type { Customer, SignUpPromptReason } from '@/core/model/customer';
import type { Provider } from '@/platform/auth/contract';

/** What the sign-in view says, and the ways in that it shows. */
export type Offer = {
  title: string;
  body?: string;
  /** The customer comes from the app before this one, and needs a new account. */
  isFromEarlierApp?: boolean;
  password: boolean;
  providers: Provider[];
  newAccount: boolean;
  /** Whoever put off proving their number isn't known by it, but may have an account. */
  mayHavePassword?: boolean;
};

const providers: Provider[] = ['google', 'facebook', 'apple'];

const aims: Partial<Record<SignUpPromptReason, string>> = {
  PAYINSTORE: 'To pay with the app',
  LOYALTY_POINTS: 'To apply loyalty points to your order',
  REORDER: 'To save orders and reorder them with one tap',
  PROMOTIONS: 'To apply this promotion to your order',
  LOYALTY: 'To earn free items with our loyalty program',
};

export function offerForReason(reason?: SignUpPromptReason): Offer {
  const aim = reason && aims[reason];
  const body = aim && `${aim} an account is required. Sign in below or create an account`;
  return { title: 'Sign in', body, password: true, providers, newAccount: true };
}

/** After a proven number: its customer is offered the one way in that their account has. */
export function offerAfterProof(customer: Customer | null): Offer {
  const anew = { password: false, providers, newAccount: true };
  if (!customer)
    return {
      ...anew,
      title: 'Create account',
      body: "Looks like you're new here!\nLet's make this quick.",
      mayHavePassword: true,
    };
  const { first_name, provider, email } = customer;
  if (!provider)
    return { ...anew, title: first_name ? `Welcome back, ${first_name}` : 'Hey there!', isFromEarlierApp: true };
  return {
    title: first_name ? `Hey, ${first_name}!` : 'Hey there!',
    body: /apple|email/.test(provider) || !email ? 'Sign in to continue' : `Sign in with ${email} to continue`,
    password: provider.includes('email'),
    providers: providers.filter((each) => provider.includes(each)),
    newAccount: false,
  };
}

/** For those who weren't known by their number, but have an account. */
export const passwordOnly: Offer = { title: 'Sign in', password: true, providers: [], newAccount: false };
