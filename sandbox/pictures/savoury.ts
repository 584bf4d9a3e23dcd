/*
 * Composes the savoury pictures, one entry for each name under which a picture can be asked for.
 * An entry is the function that `dish` returns: its art is already joined into a string when the
 * module loads, and calling it gives the finished SVG. Positions are measured from the middle of
 * the dish, with y growing downwards, and the last argument of `dish` scales the art as a whole.
 * Within an entry, order is depth: what is listed or added later covers what came before. Plates,
 * bowls and baskets bring their own shadow, while loose emoji get theirs from `things`.
 */
import { burger } from './burger';
import { at, box, circle, emoji, line, oval, ring, shadow } from './drawing';
import { dish, things } from './frames';
import { brand } from './palette';
import { basket, bowl, dumplings, elbows, fried, onionRing, pasta, pizza, strands, toast, tubes, wing } from './plates';
import { toppings } from './toppings';

/**
 * Colour pairs passed to `emoji` as its third argument. Only the sweet potato fries use them;
 * `chips` draws the same `french-fries` emoji without them, so the two pictures differ in colour
 * though they share a drawing.
 */
const orange = { '#fcd53f': '#f58a2c', '#ffb02e': '#e0661a', '#f8312f': '#2b6e63', '#ca0b4a': '#1d5048' };

/**
 * The tuples given to `things` read name, size, x, y, turn: the pancakes, at 330 and y -6, get a
 * shadow 346.5 wide and 66 high at y 145.8. The sweet potato fries write out their shadow because
 * `things` has no place for colours. `fried-chicken` asks `basket` for no pieces and hands in its
 * four legs as `beside`. In `chicken-bucket` the legs come first so that the bucket hides their
 * ends, and a stripe starting at x 110 ends at 83.6 to follow the narrowing sides. A name repeated
 * in a bowl, like the egg in `shakshuka`, gets a heap for each mention.
 */
export const savoury = {
  'smashed-avocado': dish(
    'sage',
    toast(
      '#A9CB5B',
      at(-20, -44, toppings.tomato, { scale: 1.4 }) +
        at(24, 0, toppings.tomato, { scale: 1.4 }) +
        at(-18, 34, toppings.seeds, { scale: 1.6 }),
    ),
  ),
  'eggs-on-toast': dish(
    'peach',
    toast('', at(0, -10, toppings.egg, { scale: 2.1 }) + at(20, 44, toppings.parsley, { scale: 1.2 })),
  ),
  'bacon-and-egg-roll': dish('peach', burger(['egg', 'bacon', 'cheese', 'sauce'], { sesame: false }), 1.2),
  'ricotta-hotcakes': dish(
    'blush',
    things(['pancakes', 330, 0, -6], ['blueberries', 110, 158, 108], ['strawberry', 92, -166, 112, -20]),
  ),
  shakshuka: dish('peach', bowl('tomato', ['egg', 'feta', 'egg', 'parsley', 'egg', 'capsicum'], '#37322F')),
  granola: dish('rose', bowl('yoghurt', ['blueberry', 'strawberry', 'walnut', 'banana', 'raspberry'])),
  'breakfast-burrito': dish('sage', things(['avocado', 150, 150, 80], ['burrito', 340, -30, -6])),
  'almond-croissant': dish('sand', things(['croissant', 340])),
  'slice-and-salad': dish('lime', things(['green-salad', 260, 120, 30], ['pizza', 270, -110, 6])),
  'soup-and-toastie': dish('blush', things(['pot-of-food', 270, -100, 0], ['sandwich', 230, 130, 44])),
  'pork-roll': dish('sage', things(['stuffed-flatbread', 320, -20, 0], ['hot-pepper', 110, 170, 90, 20])),
  'coffee-and-cake': dish('sand', things(['shortcake', 260, 110, 6], ['hot-beverage', 230, -125, 40])),

  margherita: dish('blush', pizza(['basil', 'mozzarella'])),
  marinara: dish('blush', pizza(['tomato', 'rosemary'], { cheese: false })),
  pepperoni: dish('blush', pizza(['salami'])),
  'hot-honey': dish('blush', pizza(['salami', 'mozzarella', 'chilli'])),
  prosciutto: dish('blush', pizza(['prosciutto', 'rocket'])),
  capricciosa: dish('blush', pizza(['ham', 'mushroom', 'olive'])),
  'truffle-mushroom': dish('blush', pizza(['mushroom', 'basil'], { sauce: 'white' })),
  'potato-pizza': dish('blush', pizza(['potato', 'rosemary'], { sauce: 'white' })),
  'garlic-prawn': dish('blush', pizza(['prawn', 'chilli', 'parsley'])),
  tropical: dish('blush', pizza(['ham', 'pineapple'])),
  'four-cheese': dish('blush', pizza(['blueCheese', 'mozzarella'], { sauce: 'white' })),
  'garden-pizza': dish('blush', pizza(['greenCapsicum', 'olive', 'onion', 'spinach'])),

  cheeseburger: dish('peach', burger(['sauce', 'cheese', 'beef', 'pickles', 'lettuce']), 1.15),
  'double-smash': dish('peach', burger(['cheese', 'beef', 'cheese', 'beef', 'onion']), 1.1),
  'chicken-burger': dish('peach', burger(['lettuce', 'chicken', 'pickles']), 1.15),
  'hot-chicken-burger': dish('peach', burger(['hotChicken', 'sauce', 'pickles', 'lettuce']), 1.15),
  'halloumi-burger': dish('peach', burger(['rocket', 'halloumi', 'tomato'], { sesame: false }), 1.2),
  'mushroom-burger': dish('peach', burger(['lettuce', 'mushroom', 'onion', 'rocket']), 1.15),
  'steak-sandwich': dish('peach', burger(['onion', 'steak', 'tomato', 'beetroot', 'lettuce'], { sesame: false }), 1.12),

  'fried-chicken': dish(
    'lime',
    basket(
      '',
      0,
      ring(
        76,
        [-20, 70, 130, 200].map((turn) => at(0, 0, emoji('poultry-leg', 190), { turn })),
      ),
    ),
  ),
  wings: dish('lime', basket(at(0, 0, wing, { scale: 1.15 }), 9, at(0, 0, toppings.seeds, { scale: 2 }))),
  'chicken-and-waffles': dish('lime', things(['waffle', 330, -40, 20], ['poultry-leg', 210, 100, -40, 12])),
  cauliflower: dish(
    'lime',
    basket(fried, 10, at(70, -70, toppings.lime, { scale: 1.6 }) + at(-60, 40, toppings.parsley, { scale: 1.8 })),
  ),

  'rice-bowl': dish('sage', bowl('brownRice', ['chicken', 'avocado', 'edamame', 'carrot', 'corn'])),
  'noodle-bowl': dish('sage', bowl('noodles', ['tofu', 'cabbage', 'cucumber', 'egg', 'carrot'])),
  'greens-bowl': dish('sage', bowl('greens', ['salmon', 'cucumber', 'pumpkin', 'avocado'])),
  'salmon-poke': dish('sage', bowl('rice', ['salmon', 'avocado', 'edamame', 'cucumber', 'carrot'])),
  'chicken-caesar': dish('sage', bowl('greens', ['chicken', 'crouton', 'egg', 'ham', 'crouton'])),
  'pumpkin-grains': dish('sage', bowl('brownRice', ['pumpkin', 'chickpea', 'spinach', 'feta', 'avocado'])),
  'tofu-noodle-salad': dish('sage', bowl('noodles', ['tofu', 'basil', 'chilli', 'carrot', 'lime'])),
  'greek-salad': dish('sage', bowl('greens', ['tomato', 'feta', 'cucumber', 'olive', 'onion'])),
  'falafel-bowl': dish('sage', bowl('yoghurt', ['falafel', 'cabbage', 'tomato', 'parsley', 'cucumber'])),

  'mac-and-cheese': dish('peach', pasta(at(0, 0, elbows, { scale: 1.2 }), '#FFC638', ['crouton', 'parsley'])),
  'spaghetti-pomodoro': dish('peach', pasta(strands, '#D13B26', ['basil', 'tomato'])),
  bolognese: dish('peach', pasta(tubes, '#8E3B22', ['parsley', 'mozzarella'])),
  'prawn-linguine': dish('peach', pasta(strands, '#EFC569', ['prawn', 'tomato', 'parsley'])),
  'pumpkin-gnocchi': dish('peach', pasta(dumplings, '#EFC569', ['basil', 'walnut'])),

  chips: dish('cream', things(['french-fries', 320])),
  'sweet-potato-fries': dish('cream', shadow(340, 64, 0, 148) + emoji('french-fries', 340, orange)),
  'onion-rings': dish('cream', basket(onionRing, 8)),
  'garlic-bread': dish('cream', things(['garlic', 130, 150, 84], ['baguette-bread', 340, -20, -6])),
  'charred-corn': dish(
    'cream',
    things(['ear-of-corn', 270, -80, -10, -20], ['ear-of-corn', 270, 90, 0, 14], ['lime', 100, 0, 120]),
  ),
  broccolini: dish(
    'cream',
    things(['broccoli', 230, -110, -20, -12], ['broccoli', 230, 110, -20, 14], ['lemon', 120, 0, 96]),
  ),

  'kids-pizza': dish('rose', things(['pizza', 290, -60, 0], ['beverage-box', 200, 150, 40])),
  'kids-burger': dish('rose', things(['french-fries', 200, 150, 30], ['hamburger', 270, -70, 20])),
  nuggets: dish(
    'rose',
    basket(fried, 6, at(112, -70, circle(52, '#FFFFFF') + circle(42, '#C9291F') + oval(30, 12, '#E8604F', -8, -14))),
  ),

  'pizza-night': dish(
    'lime',
    at(110, -20, pizza(['salami']), { scale: 0.72 }) + at(-100, 36, pizza(['basil', 'mozzarella']), { scale: 0.78 }),
  ),
  'burger-date': dish(
    'lime',
    at(-125, 10, burger(['sauce', 'cheese', 'beef', 'lettuce']), { scale: 0.74 }) +
      at(125, 24, burger(['sauce', 'cheese', 'beef', 'lettuce']), { scale: 0.74 }),
  ),
  'chicken-bucket': dish(
    'lime',
    things(['poultry-leg', 170, -90, -96, -30], ['poultry-leg', 170, 84, -96, 40], ['poultry-leg', 180, 0, -110, 4]) +
      '<path d="M-150 -50 H150 L112 164 C110 174 102 180 92 180 H-92 C-102 180 -110 174 -112 164 Z" fill="#FFF9EE"/>' +
      [-110, -37, 37, 110].map((x) => line(`M${x} -42 L${x * 0.76} 170`, brand.red, 30)).join('') +
      box(322, 26, brand.lime, { y: -48, corner: 13 }),
  ),

  'pizza-party': dish(
    'sand',
    at(0, -70, pizza(['salami']), { scale: 0.6 }) +
      at(-140, 50, pizza(['basil', 'mozzarella']), { scale: 0.6 }) +
      at(140, 50, pizza(['ham', 'mushroom', 'olive']), { scale: 0.6 }),
  ),
  'sandwich-board': dish(
    'sand',
    things(['sandwich', 220, 0, -70], ['sandwich', 230, -130, 50], ['sandwich', 230, 130, 50]),
  ),
  'salad-table': dish(
    'sand',
    at(0, -74, bowl('greens', ['tomato', 'feta', 'cucumber']), { scale: 0.6 }) +
      at(-140, 50, bowl('brownRice', ['pumpkin', 'spinach', 'chickpea']), { scale: 0.6 }) +
      at(140, 50, bowl('noodles', ['cabbage', 'carrot', 'lime']), { scale: 0.6 }),
  ),
  'pastry-box': dish(
    'sand',
    things(['bread', 190, 0, -74], ['croissant', 230, -120, 50], ['croissant', 230, 120, 54, 20]),
  ),

  taco: dish('lime', things(['taco', 330], ['lime', 96, 160, 100])),
  curry: dish('peach', things(['curry-rice', 350])),
  soup: dish('blush', things(['pot-of-food', 330])),
  calzone: dish('blush', things(['dumpling', 340])),
  pie: dish('cream', things(['pie', 320])),
};
