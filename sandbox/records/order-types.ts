/*
 * Describes the ways to order and puts together the list for one site. Pickup, delivery and
 * catering are constants shared by the sites that offer them, while dine in is built for each site
 * because it lists that site's tables. What the site has, a counter or catering, decides which
 * types it gets and which comes first.
 */
import type { OrderType } from '@/core/model/order-type';
import { orderTypes as ids } from '../menu/sites';

const contact = ['first_name', 'last_name', 'email', 'phone'];

const pickup: OrderType = {
  id: ids.pickup,
  name: 'Pickup',
  type: 'pickup',
  collect_data: false,
  collect_customer_data: contact,
  payment_methods: [],
  show_make_time: true,
  message: 'Come to the counter and say your name.',
  order_confirmation_screen: 'order_status',
};

const delivery: OrderType = {
  id: ids.delivery,
  name: 'Delivery',
  type: 'delivery',
  collect_data: true,
  data: [{ id: 'contactless', name: 'Leave it at the door', type: 'contactless_delivery_checkbox' }],
  collect_customer_data: contact,
  payment_methods: [],
  show_make_time: true,
  message: 'Our rider calls when the doorbell stays silent.',
  order_confirmation_screen: 'order_status',
};

/**
 * Its `type` is pickup too, so tell it from real pickup by its id. Tables are numbered from 1:
 * with 18 tables the options run from Table 1 to Table 18, and with 0 the list is empty.
 */
const dineIn = (tables: number): OrderType => ({
  id: ids.dineIn,
  name: 'Dine in',
  type: 'pickup',
  collect_data: true,
  data: [
    {
      id: 'table',
      name: 'Table number',
      type: 'data_source',
      options: Array.from({ length: tables }, (_, index) => ({ id: index + 1, name: `Table ${index + 1}` })),
    },
  ],
  collect_customer_data: ['first_name'],
  payment_methods: [],
  show_make_time: false,
  message: 'Stay seated, we bring it to your table.',
  order_confirmation_screen: 'receipt',
});

/**
 * The 2 in `payment_methods` is the card's id in the sites' payment methods, written out here, so
 * the two must change together.
 */
const catering: OrderType = {
  id: ids.catering,
  name: 'Catering',
  type: 'other',
  based_on: 'pickup',
  collect_data: true,
  data: [
    { id: 'company', name: 'Company', type: 'text' },
    { id: 'guests', name: 'Number of guests', type: 'number' },
    { id: 'cutlery', name: 'Add plates and cutlery', type: 'checkbox', on_by_default: true },
  ],
  collect_customer_data: contact,
  /** Cards only. */
  payment_methods: [2],
  show_make_time: false,
  message: 'We call you to go through the details.',
  order_confirmation_screen: 'receipt',
};

/**
 * Without a counter, pickup is left out and dine in moves to the front, which makes it the
 * default.
 */
type Service = { tables: number; caters: boolean; hasCounter: boolean };

/** An id names the same type at every site. The first one is the site's default. */
export const orderTypes = ({ tables, caters, hasCounter }: Service): OrderType[] => [
  ...(hasCounter ? [pickup, delivery, dineIn(tables)] : [dineIn(tables), delivery]),
  ...(caters ? [catering] : []),
];
