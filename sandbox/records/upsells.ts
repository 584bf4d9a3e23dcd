import type { Upsell } from '@/core/model/promotion';
import { ids } from '../menu';

const sites = [1, 2, 3, 4, 5, 6].map((id) => ({ id, available: true }));
const { pizza, burgers } = ids.categories;

export const createUpsells = (): Upsell[] => [
  {
    id: 1,
    name: 'Chips and a can?',
    description: 'With your burger they cost less.',
    type: 'promotion',
    location: 'after_add',
    sites,
    promotion_id: 'burger-meal',
    maximum_attempts: 1,
    conditions: [{ type: 'maximum_elements', value: 2 }],
  },
  {
    id: 2,
    name: 'Goes well with pizza',
    description: '',
    type: 'upsell',
    location: 'after_add',
    sites,
    upsell_elements: { categories: [], products: [ids.garlicBread, ids.broccolini, ids.greekSalad, ids.bloodOrange] },
    maximum_attempts: 1,
    conditions: [{ type: 'trigger', values: { categories: [pizza], products: [] }, operator: '>', quantity: 0 }],
  },
  // At checkout the last one that suits is shown: this one, once a sweet was taken from the next.
  {
    id: 4,
    name: 'A coffee with that?',
    description: '',
    type: 'upsell',
    location: 'checkout',
    sites,
    upsell_elements: { categories: [], products: [ids.flatWhite, ids.latte, ids.longBlack] },
    maximum_attempts: 1,
    conditions: [
      { type: 'trigger', values: { categories: [ids.categories.sweets], products: [] }, operator: '>', quantity: 0 },
    ],
  },
  {
    id: 3,
    name: 'Something sweet?',
    description: 'It keeps until you are home.',
    type: 'upsell',
    location: 'checkout',
    sites,
    upsell_elements: { categories: [], products: [ids.cookie, ids.tiramisu, ids.lemonTart, ids.bananaBread] },
    maximum_attempts: null,
    conditions: [
      { type: 'minimum_price', value: 15 },
      { type: 'trigger', values: { categories: [ids.categories.sweets], products: [] }, operator: '<', quantity: 1 },
      { type: 'trigger', values: { categories: [pizza, burgers], products: [] }, operator: '>', quantity: 0 },
    ],
  },
];
