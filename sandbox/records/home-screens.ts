import type { HomeElement } from '@/core/model/site';
import { ids } from '../menu';
import type { PictureAddress } from '../picture-address';
import { colors } from '../theme/palette';

const text = (content: string, style: object, more: Partial<HomeElement> & { time?: string } = {}): HomeElement => {
  const { time, ...element } = more;
  return { type: 'Text', ...element, props: { style, ...(time && { time }) }, children: content };
};

const title = { fontSize: 30, lineHeight: 36, fontWeight: '700', color: colors.ink };
const body = { fontSize: 16, lineHeight: 24, color: colors.inkSoft };

const card = (onPress: Record<string, string | number>, image: string, name: string, line: string): HomeElement => ({
  type: 'TouchableOpacity',
  props: { ...onPress, style: { backgroundColor: colors.paper, borderRadius: 20, overflow: 'hidden', marginTop: 16 } },
  children: [
    { type: 'Image', props: { source: { uri: image }, style: { width: '100%', aspectRatio: 2.4 } } },
    {
      type: 'View',
      props: { style: { padding: 20, gap: 4 } },
      children: [text(name, { ...title, fontSize: 20, lineHeight: 26 }), text(line, body)],
    },
  ],
});

const greetings: [time: string, words: string][] = [
  ['morning', 'Good morning'],
  ['midday', 'Time for lunch'],
  ['afternoon', 'Good afternoon'],
  ['evening', 'Good evening'],
];

/** A site's home as the app draws it from this description. */
export const homeScreen = (picture: PictureAddress): HomeElement[] => [
  {
    type: 'ScrollView',
    props: { style: { flex: 1 }, contentContainerStyle: { padding: 20, paddingTop: 72, paddingBottom: 40 } },
    children: [
      ...greetings.map(([time, words]) =>
        text(`${words}, {first_name}.`, title, { time, variables: ['first_name'], condition: ['user'] }),
      ),
      ...greetings.map(([time, words]) => text(`${words}.`, title, { time, condition: ['!user'] })),
      text('The oven is hot, the coffee is ready.', { ...body, marginTop: 4 }),
      card(
        { onPress: 'route_to_order' },
        picture('banner-pizza-pair'),
        'Order now',
        'Pickup, delivery or at your table.',
      ),
      {
        type: 'View',
        condition: ['orderHistory'],
        children: [
          card(
            { onPress: 'route_to_orderHistory' },
            picture('banner-burger-meal'),
            'The usual?',
            'See your past orders.',
          ),
        ],
      },
      card(
        { onPress: 'route_to_product', product_id: ids.hotHoney, category_id: ids.categories.pizza },
        picture('hot-honey'),
        'Hot honey salami',
        'New: Calabrian salami, stracciatella, chilli honey.',
      ),
      card(
        { onPress: 'route_to_rewards' },
        picture('banner-free-coffee'),
        'Your rewards',
        'Ten coins for every dollar.',
      ),
    ],
  },
];

const whole = { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 };

/** What a kiosk shows until somebody taps it. */
export const kioskHomeScreen = (picture: PictureAddress): HomeElement[] => [
  {
    type: 'View',
    props: { style: { ...whole, backgroundColor: colors.red, alignItems: 'center', justifyContent: 'center' } },
    children: [
      { type: 'Image', props: { source: { uri: picture('logo-light') }, style: { width: 295, height: 75 } } },
      {
        type: 'Image',
        props: { source: { uri: picture('hero') }, style: { width: 480, height: 600, marginVertical: 40 } },
      },
      text('Tap to order', { ...title, fontSize: 44, lineHeight: 52, color: colors.lime }),
    ],
  },
];
