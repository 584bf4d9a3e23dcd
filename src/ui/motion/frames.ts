import { Dimensions } from 'react-native';

type Frame = {
  opacity?: number;
  transform?: (
    | { translateX: number }
    | { translateY: number }
    | { scale: number }
    | { scaleX: number }
    | { rotate: string }
  )[];
};

export type Frames = Record<`${number}%`, Frame>;

const { width, height } = Dimensions.get('window');

const across = (from: number, to: number): Frames => ({
  '0%': { transform: [{ translateX: from }] },
  '100%': { transform: [{ translateX: to }] },
});

const upright = (from: number, to: number): Frames => ({
  '0%': { transform: [{ translateY: from }] },
  '100%': { transform: [{ translateY: to }] },
});

const appear = (transform: Frame['transform'], rest: Frame['transform']): Frames => ({
  '0%': { opacity: 0, transform },
  '100%': { opacity: 1, transform: rest },
});

const disappear = (transform: Frame['transform'], rest: Frame['transform']): Frames => ({
  '0%': { opacity: 1, transform: rest },
  '100%': { opacity: 0, transform },
});

const turn = (...angles: number[]): Frames =>
  Object.fromEntries(
    angles.map((angle, at) => [`${(100 * at) / (angles.length - 1)}%`, { transform: [{ rotate: `${angle}deg` }] }]),
  );

/** Like a coin on its edge: its width at even steps. */
const flip = (...widths: number[]): Frames =>
  Object.fromEntries(widths.map((scaleX, at) => [`${(100 * at) / (widths.length - 1)}%`, { transform: [{ scaleX }] }]));

/** The movements that screens, and themes, call by name. */
export const movements = {
  slideInDown: upright(-height, 0),
  slideInUp: upright(height, 0),
  slideInLeft: across(-width, 0),
  slideInRight: across(width, 0),
  slideOutDown: upright(0, height),
  slideOutUp: upright(0, -height),
  slideOutLeft: across(0, -width),
  slideOutRight: across(0, width),
  fadeIn: { '0%': { opacity: 0 }, '100%': { opacity: 1 } },
  fadeOut: { '0%': { opacity: 1 }, '100%': { opacity: 0 } },
  fadeInOut: { '0%': { opacity: 0 }, '50%': { opacity: 1 }, '100%': { opacity: 0 } },
  fadeInUp: appear([{ translateY: 100 }], [{ translateY: 0 }]),
  fadeInDown: appear([{ translateY: -100 }], [{ translateY: 0 }]),
  fadeOutUp: disappear([{ translateY: -100 }], [{ translateY: 0 }]),
  fadeOutDown: disappear([{ translateY: 100 }], [{ translateY: 0 }]),
  zoomIn: appear([{ scale: 0.3 }], [{ scale: 1 }]),
  zoomOut: disappear([{ scale: 0.3 }], [{ scale: 1 }]),
  pulse: {
    '0%': { transform: [{ scale: 1 }] },
    '50%': { transform: [{ scale: 1.05 }] },
    '100%': { transform: [{ scale: 1 }] },
  },
  flash: {
    '0%': { opacity: 1 },
    '25%': { opacity: 0 },
    '50%': { opacity: 1 },
    '75%': { opacity: 0 },
    '100%': { opacity: 1 },
  },
  bounce: {
    '0%': { transform: [{ translateY: 0 }] },
    '20%': { transform: [{ translateY: 0 }] },
    '40%': { transform: [{ translateY: -30 }] },
    '55%': { transform: [{ translateY: 0 }] },
    '70%': { transform: [{ translateY: -15 }] },
    '85%': { transform: [{ translateY: 0 }] },
    '92%': { transform: [{ translateY: -4 }] },
    '100%': { transform: [{ translateY: 0 }] },
  },
  swell: {
    '0%': { opacity: 0.35, transform: [{ scale: 0.7 }] },
    '30%': { opacity: 1, transform: [{ scale: 1 }] },
    '60%': { opacity: 0.35, transform: [{ scale: 0.7 }] },
    '100%': { opacity: 0.35, transform: [{ scale: 0.7 }] },
  },
  breathe: {
    '0%': { opacity: 0.025, transform: [{ scale: 0.8 }] },
    '100%': { opacity: 0.05, transform: [{ scale: 1 }] },
  },
  ripple: {
    '0%': { opacity: 0.0125, transform: [{ scale: 0 }] },
    '100%': { opacity: 0.025, transform: [{ scale: 1.2 }] },
  },
  fill: {
    '0%': { opacity: 1, transform: [{ scaleX: 0 }] },
    '95%': { opacity: 1, transform: [{ scaleX: 1 }] },
    '100%': { opacity: 0, transform: [{ scaleX: 1 }] },
  },
  spread: {
    '0%': { opacity: 1, transform: [{ scale: 0.01 }] },
    '100%': { opacity: 0, transform: [{ scale: 1 }] },
  },
  swing: turn(0, 15, -10, 5, -5, 0),
  rotate: turn(0, 360),
  flip: flip(1, 1, 1, 1, 1, 1, 0.06, 1, 1),
  whirl: flip(1, 0.06, 1, 0.06, 1, 0.06, 1, 0.06, 0.6, 1),
} satisfies Record<string, Frames>;

export type Movement = keyof typeof movements;

export const isMovement = (name: unknown): name is Movement =>
  typeof name === 'string' && Object.hasOwn(movements, name);

const curves = ['linear', 'ease', 'ease-in', 'ease-out', 'ease-in-out'] as const;

export type Curve = (typeof curves)[number];

export const isCurve = (name: unknown): name is Curve => (curves as readonly unknown[]).includes(name);
