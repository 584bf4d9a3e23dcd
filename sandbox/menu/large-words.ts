/*
 * Holds the words and prices from which the large menu's dishes are put together. A kitchen pairs
 * styles with main parts; a kind says in what form a kitchen's dishes are served, at which base
 * price and with which picture. `large.ts` walks the kinds in order, joins the words into names
 * and descriptions and adds up the three amounts. Kinds of one kitchen share the same object, so a
 * change there reaches several categories.
 */
import type { PictureName } from '../pictures';

/** Each style goes with each main part, so a kitchen has 56 dishes of every kind. */
export type Kitchen = {
  /** [name, what the description says of it, what it adds to the price] */
  styles: [string, string, number][];
  /**
   * Built like the styles. The name is in lower case because it lands inside "Miso-glazed chicken
   * taco"; the text has a capital because it opens the description. The amount may be negative.
   */
  mains: [string, string, number][];
};

/**
 * The cheapest result is a chargrilled pumpkin taco at 7.5 - 1.5 + 0 = 6; a price that falls to
 * zero fails the menu's test. `large.ts` compares the style's name with "Harissa" to offer the
 * choice of heat, so a new spelling drops that choice without an error.
 */
const stove: Kitchen = {
  styles: [
    ['Chargrilled', 'charred over ironbark', 0],
    ['Slow-roasted', 'eight hours in a low oven', 1.5],
    ['Miso-glazed', 'sticky with white miso', 1],
    ['Harissa', 'rubbed with rose harissa', 0.5],
    ['Lemon thyme', 'bright with lemon and thyme', 0],
    ['Honey soy', 'lacquered with honey and soy', 0.5],
    ['Smoked', 'smoked over cherry wood', 2],
  ],
  mains: [
    ['chicken', 'Free-range thigh', 0],
    ['brisket', 'Gippsland beef', 3],
    ['pork belly', 'Crackling-topped pork', 2],
    ['lamb', 'Pulled lamb shoulder', 3.5],
    ['barramundi', 'Humpty Doo barramundi', 4.5],
    ['tofu', 'Firm local tofu', -1],
    ['pumpkin', 'Kent pumpkin', -1.5],
    ['eggplant', 'Melting eggplant', -1],
  ],
};

const oven: Kitchen = {
  styles: [
    ['Salted caramel', 'a ribbon of salted caramel', 0.5],
    ['Dark chocolate', 'seventy per cent cocoa', 0.5],
    ['Brown butter', 'nutty brown butter', 0],
    ['Toasted coconut', 'toasted coconut', 0],
    ['Vanilla', 'plenty of vanilla', 0],
    ['Ginger', 'warm with ginger', 0],
    ['Maple', 'a gloss of maple', 0.5],
  ],
  mains: [
    ['raspberry', 'Yarra Valley raspberries', 0.5],
    ['banana', 'Coffs Harbour bananas', 0],
    ['pear', 'Poached pear', 0],
    ['hazelnut', 'Roasted hazelnuts', 1],
    ['passionfruit', 'Queensland passionfruit', 0.5],
    ['apple', 'Pink Lady apples', 0],
    ['cherry', 'Young cherries', 1],
    ['macadamia', 'Byron macadamias', 1.5],
  ],
};

/**
 * Ginger is a style of the oven too. The kind's own word at the end keeps the names apart: "Ginger
 * mango cooler", "Ginger pear tart".
 */
const bar: Kitchen = {
  styles: [
    ['Frozen', 'blended with ice', 1],
    ['Sparkling', 'topped with soda', 0.5],
    ['Minted', 'a handful of mint', 0],
    ['Ginger', 'a kick of ginger', 0.5],
    ['Coconut', 'shaken with coconut milk', 1],
    ['Salted', 'a pinch of sea salt', 0],
    ['Honeyed', 'a spoon of bush honey', 0.5],
  ],
  mains: [
    ['mango', 'Bowen mango', 0.5],
    ['watermelon', 'Cold watermelon', 0],
    ['pineapple', 'Bundaberg pineapple', 0],
    ['lychee', 'Fragrant lychee', 1],
    ['strawberry', 'Stanthorpe strawberries', 0.5],
    ['lime', 'Sharp lime', 0],
    ['grapefruit', 'Ruby grapefruit', 0],
    ['blueberry', 'Wild blueberries', 1],
  ],
};

export type Kind = {
  /**
   * Becomes the category's name and, through it, the slug: "Rice plates" gives `rice-plates`.
   */
  name: string;
  /** What one of them is called. */
  one: string;
  /**
   * Ends the description, after the texts of the main part and the style.
   */
  served: string;
  price: number;
  picture: PictureName;
  kitchen: Kitchen;
};

const kinds = (kitchen: Kitchen, rows: [string, string, string, number, PictureName][]): Kind[] =>
  rows.map(([name, one, served, price, picture]) => ({ name, one, served, price, picture, kitchen }));

/**
 * The place in this list sets the category's id, counted from 41: Tacos 41, Pies 58, Cakes 59,
 * Smoothies 66. A kind put in between moves the ids of those after it. The 26 kinds and the 14
 * usual categories make the 40 that the test expects.
 */
export const largeKinds = [
  ...kinds(stove, [
    ['Tacos', 'taco', 'lime slaw', 7.5, 'taco'],
    ['Burritos', 'burrito', 'black beans and rice', 17, 'breakfast-burrito'],
    ['Sandwiches', 'sandwich', 'pickles', 15.5, 'sandwich-board'],
    ['Flatbreads', 'flatbread', 'garlic yoghurt', 16.5, 'pork-roll'],
    ['Toasties', 'toastie', 'smoked cheddar', 13.5, 'soup-and-toastie'],
    ['Rice plates', 'rice plate', 'greens and sesame', 21, 'rice-bowl'],
    ['Noodles', 'noodles', 'crisp shallots', 21.5, 'noodle-bowl'],
    ['Cold noodles', 'cold noodles', 'cucumber and peanuts', 19.5, 'tofu-noodle-salad'],
    ['Curries', 'curry', 'basmati', 23, 'curry'],
    ['Soups', 'soup', 'buttered sourdough', 14.5, 'soup'],
    ['Leafy salads', 'salad', 'soft herbs', 18.5, 'greens-bowl'],
    ['Grain salads', 'grain salad', 'whipped tahini', 19, 'pumpkin-grains'],
    ['Rigatoni', 'rigatoni', 'parmesan', 24, 'bolognese'],
    ['Linguine', 'linguine', 'garlic crumbs', 24.5, 'spaghetti-pomodoro'],
    ['Gnocchi', 'gnocchi', 'sage', 25, 'pumpkin-gnocchi'],
    ['Sliders', 'slider', 'burger sauce', 8.5, 'cheeseburger'],
    ['Calzones', 'calzone', 'fior di latte', 23.5, 'calzone'],
    ['Pies', 'pie', 'mash and gravy', 16, 'pie'],
  ]),
  ...kinds(oven, [
    ['Cakes', 'cake', 'cultured cream', 9.5, 'cake'],
    ['Tarts', 'tart', 'crème fraîche', 11, 'lemon-tart'],
    ['Muffins', 'muffin', 'a crumble top', 6.5, 'muffin'],
    ['Doughnuts', 'doughnut', 'cinnamon sugar', 6, 'doughnut'],
    ['Sundaes', 'sundae', 'vanilla gelato', 12.5, 'gelato'],
    ['Pancakes', 'pancakes', 'honeycomb butter', 18.5, 'ricotta-hotcakes'],
  ]),
  ...kinds(bar, [
    ['Coolers', 'cooler', 'in a tall glass', 8.5, 'iced-tea'],
    ['Smoothies', 'smoothie', 'oats and yoghurt', 10.5, 'green-smoothie'],
  ]),
];
