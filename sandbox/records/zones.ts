import type { DeliveryZone } from '@/core/model/site';

export type Position = { latitude: number; longitude: number };

const kilometresPerDegree = 111.32;

/** Half a disc beside the site; the two halves of a circle touch and don't overlap. */
const half = ({ latitude, longitude }: Position, kilometres: number, side: 'east' | 'west') => {
  const steps = 8;
  const direction = side === 'east' ? 1 : -1;
  return Array.from({ length: steps + 1 }, (_, step) => {
    const angle = (step / steps) * Math.PI;
    const north = (Math.cos(angle) * kilometres) / kilometresPerDegree;
    const east =
      (direction * Math.sin(angle) * kilometres) / (kilometresPerDegree * Math.cos((latitude * Math.PI) / 180));
    return { lat: Number((latitude + north).toFixed(5)), lng: Number((longitude + east).toFixed(5)) };
  });
};

/** Ids are the site's id and the zone's number: 11 and 12 for site 1. */
export const zonesAround = (site: number, position: Position): DeliveryZone[] => [
  {
    id: site * 10 + 1,
    name: 'East side',
    coordinates: half(position, 4, 'east'),
    price: '5.50',
    minimum_price: '25.00',
    inflates: true,
  },
  {
    id: site * 10 + 2,
    name: 'West side',
    coordinates: half(position, 4, 'west'),
    price: '7.50',
    minimum_price: '0',
    inflates: false,
  },
];
