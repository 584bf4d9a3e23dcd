import type { Amount } from './money';

/** Degrees, as numbers or decimal text. */
export type Point = { latitude: Amount | null | undefined; longitude: Amount | null | undefined };

/** A point's degrees as numbers; no number where one is missing. */
export const positionOf = ({ latitude, longitude }: Point) => ({
  latitude: Number.parseFloat(String(latitude)),
  longitude: Number.parseFloat(String(longitude)),
});

const earthDiameter = 12742;

const radians = (degrees: Amount | null | undefined) => (Number.parseFloat(String(degrees)) * Math.PI) / 180;

/** Kilometres between two points; no number when a coordinate is missing. */
export function userDistanceFromStore(from: Point, to: Point): number {
  const [fromLatitude, toLatitude] = [radians(from.latitude), radians(to.latitude)];
  const latitudes = Math.sin((fromLatitude - toLatitude) / 2) ** 2;
  const longitudes = Math.sin((radians(from.longitude) - radians(to.longitude)) / 2) ** 2;
  const a = latitudes + Math.cos(toLatitude) * Math.cos(fromLatitude) * longitudes;
  return earthDiameter * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a));
}
