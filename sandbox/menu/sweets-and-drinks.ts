import { coffeeExtras, milk } from './choices';
import { category, dish, group } from './notation';
import { fitzroy, fremantle, norwood, portland, surryHills } from './sites';
import { twoSizes } from './sizes';

const scoops = (name: string, description: string, tags: string[] = ['Vegetarian']) =>
  dish(name, description, twoSizes(7, 9.5), { tags, hidden: true });

export const sweets = category(
  29,
  'Sweets',
  'Made by Ines, who starts at four in the morning.',
  { picture: 'category-sweets' },
  {
    tiramisu: dish('Tiramisu', 'Espresso, mascarpone, far too much cocoa', 14, { tags: ['Popular'] }),
    stickyDate: dish('Sticky date pudding', 'Butterscotch, vanilla ice cream', 15, { soldOutAt: [fremantle] }),
    pavlova: dish('Pavlova', 'Passionfruit, strawberries, whipped cream', 13.5, { notAt: [portland] }),
    gelato: group('Gelato', 'Two scoops, churned this morning', ['vanilla', 'pistachio', 'chocolate', 'mango'], {
      only: ['pickup', 'dineIn', 'catering'],
    }),
    vanilla: scoops('Vanilla bean gelato', 'Jersey milk, real vanilla'),
    pistachio: scoops('Pistachio gelato', 'Roasted Sicilian pistachios'),
    chocolate: scoops('Dark chocolate gelato', 'Seventy per cent cocoa'),
    mango: scoops('Mango sorbet', 'Bowen mangoes and lime', ['Vegan']),
    lemonTart: dish('Lemon tart', 'Sharp, silky, burnt on top', 12),
    doughnut: dish('Cinnamon doughnuts', 'Three, warm, with chocolate sauce', 10.5, { soldOutAt: [surryHills] }),
    cookie: dish('Chocolate chip cookie', 'Brown butter, sea salt', 5.5, { tags: ['Popular'] }),
    bananaBread: dish('Banana bread', 'Toasted, with espresso butter', 8, { offAt: [norwood] }),
  },
);

const coffee = { tags: ['Coffee'], choices: [milk, coffeeExtras] };
const can = { tags: ['Cold drinks'], hidden: true };

export const drinks = category(
  30,
  'Drinks',
  'Poured, pulled and pressed while you wait.',
  { picture: 'category-drinks', subcategories: ['Coffee', 'Tea', 'Cold drinks'] },
  {
    flatWhite: dish('Flat white', 'Double shot, silky milk', twoSizes(5, 5.8), {
      ...coffee,
      tags: ['Coffee', 'Popular'],
    }),
    latte: dish('Latte', 'In a glass, as it should be', twoSizes(5, 5.8), coffee),
    cappuccino: dish('Cappuccino', 'Dark chocolate on top', twoSizes(5, 5.8), coffee),
    longBlack: dish('Long black', 'Two shots over hot water', twoSizes(4.8, 5.5), {
      tags: ['Coffee'],
      choices: [coffeeExtras],
    }),
    mocha: dish('Mocha', 'Espresso and real chocolate', twoSizes(5.8, 6.6), coffee),
    icedLatte: dish('Iced latte', 'Cold milk, ice, a double shot', 7, coffee),
    batchBrew: dish('Batch brew', 'Whatever the roaster is proud of this week', 5, {
      tags: ['Coffee'],
      picture: '',
      notAt: [fremantle],
    }),
    chai: dish('Sticky chai', 'Honey, ginger, whole spices', twoSizes(6, 6.8), { tags: ['Tea'], choices: [milk] }),
    potOfTea: dish('Pot of tea', 'English breakfast, earl grey or peppermint', 5.5, {
      tags: ['Tea'],
      only: ['dineIn'],
    }),
    hotChocolate: dish('Hot chocolate', 'Marshmallows, no age limit', twoSizes(5.5, 6.3), {
      tags: ['Tea'],
      choices: [milk],
    }),
    softDrink: group('Soft drink', 'A cold can', ['cola', 'colaZero', 'lemonade', 'bloodOrange'], {
      tags: ['Cold drinks'],
    }),
    cola: dish('Cola', 'Can, 375 ml', 4.5, can),
    colaZero: dish('Sugar-free cola', 'Can, 375 ml', 4.5, can),
    lemonade: dish('Lemonade', 'Can, 375 ml', 4.5, { ...can, soldOutAt: [norwood] }),
    bloodOrange: dish('Blood orange', 'Can, 330 ml', 5, { ...can, notAt: [portland] }),
    icedTea: dish('Peach iced tea', 'Brewed here, barely sweet', 7.5, { tags: ['Cold drinks', 'Tea'] }),
    orangeJuice: dish('Orange juice', 'Squeezed when you order', 8.5, { tags: ['Cold drinks'] }),
    greenSmoothie: dish('Green smoothie', 'Spinach, mango, banana, coconut water', 11, {
      tags: ['Cold drinks', 'Vegan'],
    }),
    milkshake: dish('Strawberry milkshake', 'Thick enough to need a spoon', 9.5, {
      tags: ['Cold drinks'],
      soldOutAt: [fitzroy],
    }),
    sparklingWater: dish('Sparkling water', '750 ml', 7, { tags: ['Cold drinks'], picture: '' }),
  },
);
