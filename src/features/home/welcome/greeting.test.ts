import type { Customer } from '@/core/model/customer';
import type { ActiveOrder, OrderStatusValue } from '@/core/model/order';
import type { OrderType } from '@/core/model/order-type';
import type { ThemeTree } from '@/core/model/theme';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { dynamicText } from './greeting';

const sam: Customer = { id: 7, first_name: 'Sam', credit: '0' };

type Occasion = Parameters<typeof dynamicText>[0];

const greet = (occasion: Partial<Occasion>, config: ThemeTree = {}) => {
  store.dispatch(updateTheme({ config }));
  const { title, body } = dynamicText({
    user: sam,
    isNew: false,
    order: undefined,
    hour: 12,
    alternative: false,
    ...occasion,
  });
  return [title, body];
};

const hungry = 'What kind of hungry are you?';

test.each<[string, Partial<Occasion>, string, string]>([
  ['before five', { hour: 16 }, 'Welcome back, Sam', hungry],
  ['from five on', { hour: 17 }, 'Welcome back, Sam', 'What’s for dinner tonight?'],
  ['without a name', { user: { id: 7, first_name: '' } }, 'Welcome back', hungry],
  ['signed out', { user: false }, 'Welcome back', hungry],
  ['new', { isNew: true, hour: 20 }, 'Welcome to our kitchen', hungry],
  [
    'new, in other words',
    { isNew: true, alternative: true },
    'Nice to meet you, Sam',
    'How would you like your Tobbin’s today?',
  ],
  [
    'by day, in other words',
    { alternative: true },
    'It’s a good day for Tobbin’s',
    'How would you like your Tobbin’s?',
  ],
  ['at night, in other words', { alternative: true, hour: 17 }, 'It’s a good night for Tobbin’s', hungry],
  ['with credit', { user: { ...sam, credit: 12.5 } }, 'Welcome back, Sam', 'You have $12.50 credit to spend'],
])('a customer is greeted: %s', (_case, occasion, title, body) => {
  expect(greet(occasion)).toEqual([title, body]);
});

describe('the words of the brand', () => {
  const usual = { custom_welcome_title: 'Hi{{first_name}}', custom_welcome_body: 'Hungry{{ first_name }}?' };
  const forNew = { custom_new_welcome_title: 'New here{{first_name}}' };

  test('hold over the usual ones, with the name as it is written', () => {
    expect(greet({ user: { ...sam, first_name: '$&', credit: 5 } }, usual)).toEqual(['Hi, $&', 'Hungry, $&?']);
    expect(greet({ user: false }, usual)).toEqual(['Hi', 'Hungry?']);
  });

  test('are texts, or none', () => {
    expect(greet({}, { custom_welcome_title: 7, custom_welcome_body: { text: 'Hi' } })).toEqual([
      'Welcome back, Sam',
      hungry,
    ]);
  });

  test('greet somebody new only where there is a text for them too', () => {
    expect(greet({ isNew: true }, { ...usual, ...forNew })).toEqual(['Hi, Sam', 'Hungry, Sam?']);
    expect(greet({ isNew: true }, { ...usual, ...forNew, custom_new_welcome_body: 'Sit down' })).toEqual([
      'New here, Sam',
      'Sit down',
    ]);
  });
});

describe('with an order under way', () => {
  const order = (type: string, status: OrderStatusValue, based_on?: OrderType['based_on']) =>
    ({
      orderType: { id: 1, type, based_on },
      status,
      rejectedTitle: 'Sorry',
      rejectedMessage: 'Sold out',
    }) as ActiveOrder;

  const cooking = ['We’re on it, Sam!', 'Our friendly team are preparing your order'];
  const leaving = ['Delivered fresh, always.', 'Your order is on its way'];

  test.each<[string, ActiveOrder, string[]]>([
    ['a delivery that was confirmed', order('delivery', 'ACCEPTED'), cooking],
    ['a delivery that is ready', order('delivery', 'READY'), leaving],
    ['a delivery on the road', order('other', 'DELIVERING', 'delivery'), leaving],
    ['a delivery at the door', order('delivery', 'COMPLETED'), leaving],
    ['a pickup that claims to be on the road', order('pickup', 'DELIVERING'), cooking],
    ['a pickup that is ready', order('other', 'READY', 'pickup'), ['Grab & go', 'Your order is ready for pickup']],
    ['a pickup that was collected', order('pickup', 'COMPLETED'), ['Welcome back, Sam', hungry]],
    ['an order of neither kind', order('other', 'COMPLETED'), cooking],
    ['a refused order', order('pickup', 'DECLINED'), ['Sorry', 'Sold out']],
    [
      'an order refused without a word',
      { ...order('pickup', 'DECLINED'), rejectedTitle: undefined, rejectedMessage: undefined },
      ['Order rejected', 'We were unable to accept your order. For more information please contact the store'],
    ],
  ])('%s', (_case, order, texts) => {
    expect(greet({ order }, { custom_welcome_store_name: 'Tobbin’s' })).toEqual(texts);
  });
});
