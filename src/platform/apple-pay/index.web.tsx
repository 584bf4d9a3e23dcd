import { Text } from 'react-native';
import { sandboxAddress, showSandboxSheet } from '@/platform/sandbox/sheet';
import { settings } from '@/platform/settings';
import type { APButtonProps, ApplePay, ApplePayOutcome } from './contract';

/** In a browser only the sandbox has it. */
export const applePay: ApplePay = {
  possible: settings.sandbox,
  isSupported: async () => settings.sandbox,
  async pay({ clientSecret, amount, companyName }) {
    const address = sandboxAddress('/apple-pay/sheet', { secret: clientSecret, amount, to: companyName });
    return (await showSandboxSheet<ApplePayOutcome>('Apple Pay', address).answer) ?? 'cancelled';
  },
  async chargeOf(_providerKey, clientSecret) {
    const { id, paid } = await (await fetch(sandboxAddress('/apple-pay/intent', { secret: clientSecret }))).json();
    if (typeof paid !== 'boolean') throw new Error("The payment's state can't be read");
    return paid ? { intentId: id } : 'open';
  },
};

/** Only a face: the button round it takes the press. */
export const APButton = (_props: APButtonProps) => (
  <Text style={{ color: '#fff', fontSize: 19, fontWeight: '600', textAlign: 'center' }}>Apple Pay</Text>
);
