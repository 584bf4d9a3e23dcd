import { configured } from '@/core/theme';

/** What is explained; also the key by which the store remembers that it was. */
export type TutorialType = 'rewards_hub' | 'checkout_button' | 'mainCategoryTabs';

export type Lesson = { title: string; body?: string };

export const lessons: Record<TutorialType, () => Lesson> = {
  rewards_hub: () => ({
    title: '50 Free Coins!',
    body: `Earn ${configured('custom_coin_name', 'Tobbin Coins')} for every order & redeem for rewards here`,
  }),
  checkout_button: () => ({
    title: 'Added to cart',
    body: 'Continue adding to your order or tap the cart icon to checkout',
  }),
  mainCategoryTabs: () => ({
    title: configured('main_categories_tutorial_body', 'Swipe left or right to explore our categories'),
  }),
};
