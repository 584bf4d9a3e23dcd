/*
 * Describes the home screens of the app and of a kiosk as trees of plain data, which the app turns
 * into views. Small builders make the views, texts and cards, and the two exported functions
 * assemble them with pictures from the given address maker. Taps are named by strings such as
 * `route_to_order` instead of functions, and conditions and times are only written down here, for
 * the app to judge.
 */
import type { HomeElement } from '@/core/model/site';
import { ids } from '../menu';
import type { PictureAddress } from '../picture-address';
import { colors } from '../theme/palette';

type Style = Record<string, unknown>;

/**
 * `more` is spread before `props` and `children`, so it can add a condition but can't replace the
 * style or the content.
 */
const view = (style: Style, children: HomeElement[], more: Partial<HomeElement> = {}): HomeElement => ({
  type: 'View',
  ...more,
  props: { style },
  children,
});

/**
 * `{first_name}` in a content has no dollar sign, so it stays in the text as a placeholder;
 * `variables` names what belongs there.
 */
const text = (content: string, style: Style, more: Partial<HomeElement> & { time?: string } = {}): HomeElement => {
  // `time` is taken out because it belongs in the props, while `condition` and `variables` stay on
  // the element itself.
  const { time, ...element } = more;
  // Without a time the key is left out altogether, not set to undefined.
  return { type: 'Text', ...element, props: { style, ...(time && { time }) }, children: content };
};

/**
 * A base for the styles below and for texts with a size of their own, such as the kiosk's.
 */
const bold = { fontFamily: 'ABCDiatype-Bold' };
/**
 * Cream is meant for the red ground at the top, the ink colours below for the paper of the cards.
 */
const headline = { ...bold, fontSize: 32, lineHeight: 38, color: colors.cream };
const title = { ...bold, fontSize: 18, lineHeight: 24, color: colors.ink };
const line = { fontSize: 15, lineHeight: 21, color: colors.inkSoft };
/**
 * Width by height. A picture from an address brings no size to the layout, so the ratio gives it
 * its height: 345 wide makes 105 high.
 */
const banner = 1035 / 315;

/**
 * `opens` holds the name of the tap's action and whatever it needs, such as the product and its
 * category.
 */
type Card = { opens: Record<string, string | number>; image: string; name: string; words: string };

/**
 * The entries of `opens` become props beside the style. `overflow: 'hidden'` cuts the picture to
 * the card's round corners, which it would otherwise cover.
 */
const card = ({ opens, image, name, words }: Card, more: Partial<HomeElement> = {}): HomeElement => ({
  type: 'TouchableOpacity',
  ...more,
  props: { ...opens, style: { backgroundColor: colors.paper, borderRadius: 20, overflow: 'hidden' } },
  children: [
    { type: 'Image', props: { source: { uri: image }, style: { width: '100%', aspectRatio: banner } } },
    view({ paddingHorizontal: 20, paddingTop: 14, paddingBottom: 18, gap: 2 }, [text(name, title), text(words, line)]),
  ],
});

/**
 * Each greeting is used twice on the home screen, with the name under the condition `user` and
 * without it under `!user`. That makes eight headlines, told apart by time and condition; a new
 * row here adds two.
 */
const greetings: [time: string, words: string][] = [
  ['morning', 'Good morning'],
  ['midday', 'Time for lunch'],
  ['afternoon', 'Good afternoon'],
  ['evening', 'Good evening'],
];

/**
 * The item is as wide as the slider, so one slide fills it; change the two widths together. The
 * text styles are props of their own because the slides are given as data, not as child elements
 * that could carry a style.
 */
const carousel = (picture: PictureAddress): HomeElement => ({
  type: 'HomeCarousel',
  props: {
    data: [
      { title: 'Out of the fire', body: 'Pepperoni, 48 hours in the making', image_url: picture('slide-pizza') },
      { title: 'Smashed, twice', body: 'Two patties, four edges of crunch', image_url: picture('slide-burger') },
      { title: 'Slow down', body: 'Coffee, from half past six', image_url: picture('slide-coffee') },
    ],
    itemWidth: 340,
    sliderWidth: 340,
    showPagination: true,
    outlineColor: 'transparent',
    titleStyle: { ...bold, fontSize: 22, lineHeight: 28, color: colors.lime },
    bodyStyle: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: colors.cream },
    arrowStyle: { ...bold, fontSize: 26, color: colors.cream },
    style: { height: 340, alignSelf: 'center' },
  },
});

/** A site's home as the app draws it from this description. */
export const homeScreen = (picture: PictureAddress): HomeElement[] => [
  {
    type: 'ScrollView',
    props: { style: { flex: 1 }, contentContainerStyle: { paddingBottom: 32 } },
    children: [
      view({ backgroundColor: colors.red, paddingTop: 48, borderBottomLeftRadius: 32, borderBottomRightRadius: 32 }, [
        view({ paddingHorizontal: 24, paddingBottom: 16, alignItems: 'center', gap: 4 }, [
          ...greetings.map(([time, words]) =>
            text(`${words}, {first_name}.`, headline, { time, variables: ['first_name'], condition: ['user'] }),
          ),
          ...greetings.map(([time, words]) => text(`${words}.`, headline, { time, condition: ['!user'] })),
          text('The oven is hot, the coffee is ready.', { ...line, fontSize: 17, lineHeight: 24, color: colors.cream }),
        ]),
        carousel(picture),
        {
          type: 'TouchableOpacity',
          props: {
            onPress: 'route_to_order',
            style: {
              alignSelf: 'center',
              alignItems: 'center',
              justifyContent: 'center',
              width: 300,
              height: 56,
              marginBottom: 28,
              borderRadius: 28,
              backgroundColor: colors.lime,
            },
          },
          children: [text('Order now', title)],
        },
      ]),
      view({ alignSelf: 'center', width: '100%', maxWidth: 640, padding: 24, gap: 16 }, [
        card(
          {
            opens: { onPress: 'route_to_orderHistory' },
            image: picture('banner-burger-meal'),
            name: 'The usual?',
            words: 'Everything you had before, one tap away.',
          },
          { condition: ['user', 'AND', 'orderHistory'] },
        ),
        card({
          opens: { onPress: 'route_to_product', product_id: ids.hotHoney, category_id: ids.categories.pizza },
          image: picture('category-pizza'),
          name: 'New: hot honey salami',
          words: 'Calabrian salami, stracciatella, chilli honey.',
        }),
        card({
          opens: { onPress: 'route_to_rewards' },
          image: picture('banner-free-coffee'),
          name: 'Your rewards',
          words: 'Ten coins for every dollar.',
        }),
      ]),
    ],
  },
];

/**
 * Pins a view to all four edges of its parent, so the kiosk's red ground fills the screen without
 * a size of its own.
 */
const whole = { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 };

/** What a kiosk shows until somebody taps it. */
export const kioskHomeScreen = (picture: PictureAddress): HomeElement[] => [
  view({ ...whole, backgroundColor: colors.red, alignItems: 'center', justifyContent: 'center' }, [
    { type: 'Image', props: { source: { uri: picture('logo-light') }, style: { width: 472, height: 120 } } },
    {
      type: 'Image',
      props: { source: { uri: picture('hero') }, resizeMode: 'contain', style: { width: '72%', height: '52%' } },
    },
    text('Tap to order', { ...bold, fontSize: 80, lineHeight: 96, color: colors.lime }),
  ]),
];
