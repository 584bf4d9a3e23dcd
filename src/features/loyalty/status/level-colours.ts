import { Platform, processColor } from 'react-native';
import type { Id } from '@/core/model/id';
import type { StatusLevel } from '@/core/model/loyalty';
import { readAmount } from '@/core/model/money';
import { configured } from '@/core/theme';

/** The colour key of the first level that fits; Android has only the red figure. */
export function colourKey(fits: (level: Id) => boolean) {
  const keys = Platform.OS === 'android' ? [] : configured<{ id: Id; key: string }[]>('launch_screens,keys', []);
  return keys.find(({ id }) => fits(id))?.key ?? 'red';
}

const isColour = (text: unknown): text is string => typeof text === 'string' && processColor(text) != null;

/** A colour for each of so many cards, and one beyond them. Where the theme's list has none, its last one serves. */
export function colourPoints(list: unknown, cards: number, otherwise: string) {
  const entries: unknown[] = Array.isArray(list) ? list : [];
  const last = entries.findLast(isColour) ?? otherwise;
  return [...Array.from({ length: cards }, (_, at) => entries[at]), last].map((each) => (isColour(each) ? each : last));
}

type AtLeastTwo<T> = [T, T, ...T[]];

/** A card's fill; with one stop, or none, it is plain. */
export function gradientOf({ background }: Pick<StatusLevel, 'background'>, otherwise: string) {
  const given = background ?? [];
  const stops =
    given.length > 1 ? given : [0, 1].map((location) => ({ color: given[0]?.color ?? otherwise, location }));
  return {
    colors: stops.map(({ color }) => color) as AtLeastTwo<string>,
    locations: stops.map(({ location }) => readAmount(location)) as AtLeastTwo<number>,
  };
}
