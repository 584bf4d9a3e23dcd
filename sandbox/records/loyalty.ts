/*
 * Builds the two loyalty schemes, coins and a coffee punchcard, and the four status levels a
 * customer can climb. Both builders take the function that turns a picture's name into its
 * address, and return plain data. The schemes end up on every site, while the levels are kept
 * once, beside the sites.
 */
import type { LoyaltyScheme, StatusBenefit, StatusLevel } from '@/core/model/loyalty';
import { ids } from '../menu';
import type { PictureAddress } from '../picture-address';

/**
 * The punchcard names the whole drinks category and takes these out again. A drink added to that
 * category which isn't coffee has to be listed here as well, or the card covers it.
 */
const notCoffee = [
  ids.chai,
  ids.potOfTea,
  ids.hotChocolate,
  ids.softDrink,
  ids.cola,
  ids.colaZero,
  ids.lemonade,
  ids.bloodOrange,
  ids.icedTea,
  ids.orangeJuice,
  ids.greenSmoothie,
  ids.milkshake,
  ids.sparklingWater,
];

/**
 * `items` counts the coffees to buy, not the free one: 8 bought, the ninth free. The texts here
 * and in the coffee benefit below say the same, so change them together.
 */
export const createLoyalty = (picture: PictureAddress): LoyaltyScheme[] => [
  { id: 1, type: 'points', name: 'Coins', minimum: 100 },
  {
    id: 2,
    type: 'punchcard',
    name: 'Coffee',
    title: 'The ninth is on us',
    description: 'Buy eight coffees, any size, and the next one is free.',
    image: picture('banner-free-coffee'),
    initial_image: picture('reward-coffee'),
    items: 8,
    categories: [ids.categories.drinks],
    exclude_products: notCoffee,
    charge_for_modifiers: false,
  },
];

export const createStatuses = (picture: PictureAddress): StatusLevel[] => {
  // The benefits are made once per call and shared by the levels that list them, so an edit to one
  // shows at each of those levels.
  const coffee: StatusBenefit = {
    id: 1,
    name: 'A coffee card',
    description: 'Every ninth coffee is on us.',
    image: picture('reward-coffee'),
  };
  const birthday: StatusBenefit = {
    id: 2,
    name: 'Cake on your birthday',
    description: 'Any sweet, at any site, all week long.',
    image: picture('reward-birthday'),
  };
  const delivery: StatusBenefit = {
    id: 3,
    name: 'Free delivery',
    description: 'On every order from $40.',
    image: picture('reward-delivery'),
  };
  const level = {
    benefits_hidden_image: picture('reward-locked'),
    benefits_hidden_message: 'Get there to see what waits for you.',
  };
  // Lowest level first. No field holds the coins a level takes: figures such as 2,500 stand in the
  // descriptions alone.
  return [
    {
      ...level,
      id: 1,
      name: 'Regular',
      description: 'Where everybody starts.',
      image: picture('level-1'),
      color: '#210F0E',
      background: [
        { color: '#FBF1E0', location: 0 },
        { color: '#E9C9A4', location: 1 },
      ],
      benefits: [coffee],
      benefits_visible_to_other_status: true,
    },
    {
      ...level,
      id: 2,
      name: 'Local',
      description: 'From 2,500 coins. We know your order by heart.',
      image: picture('level-2'),
      color: '#210F0E',
      background: [
        { color: '#FFF3D1', location: 0 },
        { color: '#F2B56B', location: 1 },
      ],
      benefits: [coffee, birthday],
      benefits_visible_to_other_status: true,
    },
    {
      ...level,
      id: 3,
      name: 'Family',
      description: 'From 10,000 coins. Come in through the kitchen.',
      image: picture('level-3'),
      color: '#F8F2E8',
      background: [
        { color: '#A11320', location: 0 },
        { color: '#5E0A12', location: 1 },
      ],
      benefits: [coffee, birthday, delivery],
      benefits_visible_to_other_status: false,
    },
    {
      ...level,
      id: 4,
      name: 'Legend',
      description: 'From 25,000 coins. Your name goes on a pizza.',
      image: picture('level-4'),
      color: '#210F0E',
      background: [
        { color: '#FBE9B0', location: 0 },
        { color: '#D9A441', location: 1 },
      ],
      benefits: [coffee, birthday, delivery],
      benefits_visible_to_other_status: false,
    },
  ];
};
