import { type Point, positionOf, userDistanceFromStore } from '@/core/model/distance';

/** Zero is what the backend has for a place that nobody entered. */
export const hasPosition = (point: Point | null | undefined): point is Point =>
  Boolean(point && Object.values(positionOf(point)).every(Boolean));

/** Equal distances keep their order, and places without a position come last. No point, no sorting. */
export function nearestFirst<T extends Point>(places: readonly T[], from: Point | null | undefined): readonly T[] {
  if (!hasPosition(from)) return places;
  return places
    .map((place) => ({ place, distance: userDistanceFromStore(from, place) }))
    .map(({ place, distance }) => ({ place, distance: Number.isNaN(distance) ? Number.MAX_VALUE : distance }))
    .sort((a, b) => a.distance - b.distance)
    .map(({ place }) => place);
}

/** 12.3km, or nothing where either position is unknown. */
export function distanceText(from: Point | null | undefined, to: Point) {
  const distance = from ? userDistanceFromStore(from, to) : Number.NaN;
  return Number.isNaN(distance) ? '' : `${distance.toFixed(1)}km`;
}
