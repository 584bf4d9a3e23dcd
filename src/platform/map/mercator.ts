import type { Position } from '@/platform/location/contract';

/** A place on the flat world, which is 1 wide and 1 high, counted from its north-west corner. */
export type Spot = { x: number; y: number };

export const spotOf = ({ latitude, longitude }: Position): Spot => ({
  x: (longitude + 180) / 360,
  y: 0.5 - Math.atanh(Math.sin((latitude * Math.PI) / 180)) / (2 * Math.PI),
});

/** Points that the whole world is wide at a zoom. */
export const worldWidth = (zoom: number) => 256 * 2 ** zoom;

/** Points from the camera to a spot, the shorter way round the world. */
export function offsetOf(spot: Spot, camera: Spot, zoom: number): Spot {
  const east = spot.x - camera.x;
  return { x: (east - Math.round(east)) * worldWidth(zoom), y: (spot.y - camera.y) * worldWidth(zoom) };
}

const equator = 40_075;

/** A round distance that is at most so many points long around a spot. */
export function scaleAt({ y }: Spot, zoom: number, atMost: number) {
  const kilometresPerPoint = equator / Math.cosh((0.5 - y) * 2 * Math.PI) / worldWidth(zoom);
  const most = kilometresPerPoint * atMost;
  const unit = 10 ** Math.floor(Math.log10(most));
  const kilometres = unit * ([5, 2].find((times) => unit * times <= most) ?? 1);
  return {
    points: kilometres / kilometresPerPoint,
    text: kilometres < 1 ? `${Math.round(kilometres * 1000)} m` : `${kilometres} km`,
  };
}
