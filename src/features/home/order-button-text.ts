import { configured } from '@/core/theme';

/** What the way to the menu is called; a button without a name would help nobody. */
export const orderButtonText = () => configured('onboarding,welcome_custom_cta,button_text', '') || 'Order online';
