/*
 * Draws wide pictures as SVG text: banners with two lines of words, featured pictures without
 * words, and category strips of three or four foods. Everything is put together once, when the
 * module loads, into one table keyed by picture name. The foods arrive as art around the point 0,
 * 0, and the frames move them into place. Because emoji throws on a name its icon set lacks, one
 * misspelt name stops the import and not just its own picture.
 */
import { burger } from './burger';
import { type Art, at, circle, emoji } from './drawing';
import { cans, cup, gelato, glass } from './drinks';
import { onGround, strip, things, words } from './frames';
import { brand } from './palette';
import { basket, bowl, fried, onionRing, pasta, pizza, strands } from './plates';
import { toppings } from './toppings';

/**
 * Built once and used by several entries below. Art is a plain string, so placing it at another
 * spot or scale cannot alter the other uses.
 */
const margherita = pizza(['basil', 'mozzarella']);
/**
 * In the pair banner it follows the margherita, and SVG paints in order, so it lies on top
 * wherever the two meet.
 */
const pepperoni = pizza(['salami']);
/**
 * Named from the top down, as burger expects. The layers add up to 10 + 14 + 46 + 16 + 20 = 106,
 * which makes the burger, without its shadow, reach from -162 to 130 around its middle.
 */
const cheeseburger = burger(['sauce', 'cheese', 'beef', 'pickles', 'lettuce']);

/** Two lines of words on the left, the food on the right. */
const banner = (ground: string, color: string, lines: [string, string], art: Art) =>
  onGround(
    1035,
    315,
    ground,
    circle(250, 'rgba(255,255,255,0.14)', 800, 158) +
      at(800, 158, art) +
      words(lines[0], 68, color, { x: 54, y: 142, spacing: -1.5 }) +
      words(lines[1], 68, color, { x: 54, y: 218, spacing: -1.5 }),
  );

/** Sixteen by nine, without words. */
const featured = (ground: string, art: Art) =>
  onGround(960, 540, ground, circle(330, 'rgba(255,255,255,0.14)', 480, 270) + at(480, 270, art));

/**
 * Offsets within a banner count from the point 800, 158, so the two pizzas at -90 and 120 land at
 * x 710 and 920. Strips made of emoji alone leave out the last number of strip; the others pass
 * 0.74 to 0.8 for three pieces and 0.66 for four, so a strip that gains a piece needs a new number
 * too.
 */
export const banners = {
  'featured-pizza': featured(brand.red, margherita),
  'featured-tasting': featured('#5A2E17', emoji('clinking-glasses', 340)),
  'banner-pizza-pair': banner(
    brand.red,
    brand.cream,
    ['Two pizzas,', 'one good price'],
    at(-90, 0, margherita, { scale: 0.72 }) + at(120, 20, pepperoni, { scale: 0.72 }),
  ),
  'banner-burger-meal': banner(
    brand.lime,
    brand.ink,
    ['Burger, chips,', 'drink, done'],
    at(-80, 0, cheeseburger, { scale: 0.72 }) + at(130, 20, emoji('french-fries', 190)),
  ),
  'banner-free-delivery': banner('#DDE5C4', brand.ink, ['Delivery is', 'on us'], things(['motor-scooter', 270, 0, -6])),
  'banner-free-coffee': banner(
    '#5A2E17',
    brand.cream,
    ['Your coffee', 'is on us'],
    at(0, 0, cup('#BE8453', 'heart'), { scale: 0.72 }),
  ),
  'banner-welcome': banner(
    '#F6D9CF',
    brand.red,
    ['Pull up', 'a chair'],
    at(-70, 10, at(0, 0, bowl('rice', ['salmon', 'avocado', 'edamame', 'carrot']), { scale: 0.68 })) +
      at(130, 0, glass({ layers: ['#E9A24F', '#D98736'], garnish: 'peach' }), { scale: 0.72 }),
  ),
  'banner-something-sweet': banner(
    '#F1CBC7',
    brand.red,
    ['Leave room for', 'something sweet'],
    at(10, 10, gelato(['#FFF1CF', '#B7CF7D'], emoji('cherries', 84)), { scale: 0.82 }),
  ),
  'banner-thank-you': banner(
    brand.ink,
    brand.lime,
    ['A little off,', 'a big thank you'],
    things(['wrapped-gift', 230, 0, -4]),
  ),

  'category-lunch': strip('lime', [emoji('sandwich', 390), emoji('pizza', 390), emoji('green-salad', 390)]),
  'category-breakfast': strip('peach', [emoji('croissant', 390), emoji('cooking', 390), emoji('pancakes', 390)]),
  'category-pizza': strip('blush', [pepperoni, margherita, pizza(['ham', 'mushroom', 'olive'])], 0.8),
  'category-burgers': strip(
    'peach',
    [burger(['hotChicken', 'pickles', 'lettuce']), cheeseburger, burger(['cheese', 'beef', 'cheese', 'beef'])],
    0.74,
  ),
  'category-chicken': strip('lime', [basket(fried, 10), emoji('poultry-leg', 390), basket(fried, 9)], 0.76),
  'category-own-bowl': strip(
    'sage',
    [
      at(0, 0, toppings.avocado, { scale: 3.4 }),
      bowl('brownRice', ['chicken', 'avocado', 'edamame', 'carrot', 'corn']),
      at(0, 0, toppings.egg, { scale: 4 }),
    ],
    0.8,
  ),
  'category-salads': strip(
    'sage',
    [
      bowl('greens', ['tomato', 'feta', 'cucumber', 'olive']),
      bowl('rice', ['salmon', 'avocado', 'edamame', 'carrot']),
      bowl('brownRice', ['pumpkin', 'chickpea', 'spinach']),
    ],
    0.8,
  ),
  'category-pasta': strip(
    'peach',
    [
      pasta(strands, '#8E3B22', ['parsley', 'mozzarella']),
      pasta(strands, '#D13B26', ['basil', 'tomato']),
      pasta(strands, '#EFC569', ['prawn', 'parsley']),
    ],
    0.8,
  ),
  'category-sides': strip('cream', [emoji('ear-of-corn', 390), emoji('french-fries', 390), basket(onionRing, 8)], 0.74),
  'category-kids': strip('rose', [emoji('beverage-box', 390), emoji('hamburger', 390), emoji('cookie', 390)]),
  'category-feasts': strip('lime', [margherita, pepperoni, cheeseburger, cans.cola], 0.66),
  'category-sweets': strip(
    'rose',
    [emoji('doughnut', 390), gelato(['#FFF1CF', '#F59DAC'], emoji('cherries', 84)), emoji('shortcake', 390)],
    0.76,
  ),
  'category-drinks': strip(
    'sand',
    [
      cup('#BE8453', 'heart'),
      glass({ layers: ['#FFAE33', '#FF9A1F'], garnish: 'tangerine' }),
      cup('#CFA077', 'rosetta'),
    ],
    0.76,
  ),
  'category-catering': strip('sand', [emoji('sandwich', 390), pepperoni, emoji('green-salad', 390), margherita], 0.66),
};
