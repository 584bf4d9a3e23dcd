export type ApplePayment = {
  /** The card provider's publishable key. */
  providerKey: string;
  /** Of the payment intent that the backend made. */
  clientSecret: string;
  /** With two decimals. */
  amount: string;
  companyName: string;
  /** The merchant's, in two capital letters. */
  country: string;
};

/** An error doesn't prove that no money was taken: `chargeOf` decides. */
export type ApplePayOutcome =
  | { intentId: string }
  | 'cancelled'
  /** `answered`: the provider has refused it. Otherwise a payment that is held up may still arrive. */
  | { detail?: string; answered?: boolean };

export interface ApplePay {
  /** Whether such a device can have it at all; known at once. */
  possible: boolean;
  /** Whether this one can pay with it. */
  isSupported(providerKey: string): Promise<boolean>;
  /** Shows Apple's sheet, which takes the money. */
  pay(payment: ApplePayment): Promise<ApplePayOutcome>;
  /** The intent's id if its money was taken. "open": it wasn't, but still may be. Rejects while that isn't known. */
  chargeOf(providerKey: string, clientSecret: string): Promise<{ intentId: string } | 'open' | 'cancelled'>;
}

export type APButtonProps = { onPress: () => void; disabled: boolean };
