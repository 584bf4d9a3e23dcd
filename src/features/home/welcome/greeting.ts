import { refusal } from '@/core/following/active-orders';
import { progressOf } from '@/core/following/progress';
import type { SignedInCustomer } from '@/core/model/customer';
import { readAmount } from '@/core/model/money';
import type { ActiveOrder } from '@/core/model/order';
import { isDelivery } from '@/core/model/order-type';
import type { ThemeKeyPath } from '@/core/model/theme';
import { configured } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';

export type Greeting = { title: string; body: string };

type Occasion = {
  user: SignedInCustomer;
  /** They signed in while the screen was up. */
  isNew: boolean;
  /** The order that the app follows. */
  order: ActiveOrder | undefined;
  /** Of the device's clock. */
  hour: number;
  /** The other of the two wordings. */
  alternative: boolean;
};

const storeName = () => configured('custom_welcome_store_name', 'Tobbin’s');

/** ", Sam", or nothing. */
function nameSuffix({ user }: Occasion) {
  const name = user ? user.first_name : '';
  return name ? `, ${name}` : '';
}

function usualTexts(occasion: Occasion): Greeting {
  const { isNew, hour, alternative } = occasion;
  const isDay = hour < 17;
  const name = nameSuffix(occasion);
  if (alternative) {
    if (isNew) return { title: `Nice to meet you${name}`, body: `How would you like your ${storeName()} today?` };
    return {
      title: `It’s a good ${isDay ? 'day' : 'night'} for ${storeName()}`,
      body: isDay ? `How would you like your ${storeName()}?` : 'What kind of hungry are you?',
    };
  }
  return {
    title: isNew ? 'Welcome to our kitchen' : `Welcome back${name}`,
    body: isNew || isDay ? 'What kind of hungry are you?' : 'What’s for dinner tonight?',
  };
}

/** The brand's own words, with the customer's name in its place. */
function brandText(key: ThemeKeyPath, occasion: Occasion) {
  const text = configured<unknown>(key, '');
  if (typeof text !== 'string') return '';
  const name = () => nameSuffix(occasion);
  return text.replace('{{first_name}}', name).replace('{{ first_name }}', name);
}

function brandTexts(occasion: Occasion): Greeting {
  const newBody = occasion.isNew && brandText('custom_new_welcome_body', occasion);
  return newBody
    ? { title: brandText('custom_new_welcome_title', occasion), body: newBody }
    : { title: brandText('custom_welcome_title', occasion), body: brandText('custom_welcome_body', occasion) };
}

/** What the order's progress has to say; nothing once it was collected. */
function orderTexts(order: ActiveOrder, occasion: Occasion): Greeting | null {
  const { alternative } = occasion;
  const name = nameSuffix(occasion);
  switch (progressOf(order).state) {
    case 'ready':
      return { title: 'Grab & go', body: 'Your order is ready for pickup' };
    case 'rejected':
      return { title: order.rejectedTitle || refusal.title, body: order.rejectedMessage || refusal.message };
    case 'tracking':
    case 'delivering':
    case 'completed':
      if (!isDelivery(order.orderType)) return null;
      return alternative
        ? { title: 'Ready to dig in?', body: `${storeName()} on the move` }
        : { title: 'Delivered fresh, always.', body: 'Your order is on its way' };
    default:
      return alternative
        ? { title: 'Your dish is our command', body: 'Being prepared with love' }
        : {
            title: `We’re on it${name && `${name}!`}`,
            body: 'Our friendly team are preparing your order',
          };
  }
}

/** How the home greets the customer. */
export function dynamicText(occasion: Occasion): Greeting {
  const { user, order } = occasion;
  const told = order && orderTexts(order, occasion);
  if (told) return told;
  const usual = usualTexts(occasion);
  const credit = user ? readAmount(user.credit) : 0;
  const brand = brandTexts(occasion);
  return {
    title: brand.title || usual.title,
    body: brand.body || (credit > 0 ? `You have ${priceText(credit)} credit to spend` : usual.body),
  };
}
