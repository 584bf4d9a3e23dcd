import type { Position } from '@/platform/location/contract';

export type Suburb = { name: string; state: string; postcode: string; country: 'AU' | 'US' };

/** A straight line from house number 1 to the last. */
export type Street = { name: string; suburb: Suburb; from: Position; to: Position; last: number };

type Line = [name: string, last: number, from: [number, number], to: [number, number]];

const suburb = (name: string, state: string, postcode: string, ...lines: Line[]): Street[] =>
  lines.map(([street, last, from, to]) => ({
    name: street,
    suburb: { name, state, postcode, country: state === 'OR' ? 'US' : 'AU' },
    from: { latitude: from[0], longitude: from[1] },
    to: { latitude: to[0], longitude: to[1] },
    last,
  }));

/** Each store's own suburb, then one that lies beyond every zone. The streets run roughly where the real ones do. */
export const streets: Street[] = [
  ...suburb(
    'Surry Hills',
    'NSW',
    '2010',
    ['Crown Street', 700, [-33.8785, 151.2151], [-33.8925, 151.2124]],
    ['Bourke Street', 750, [-33.8805, 151.217], [-33.893, 151.2147]],
    ['Devonshire Street', 280, [-33.8843, 151.2068], [-33.8892, 151.2149]],
    ['Foveaux Street', 160, [-33.8832, 151.2085], [-33.8853, 151.2146]],
    ['Riley Street', 480, [-33.8775, 151.2137], [-33.891, 151.2112]],
  ),
  ...suburb('Paddington', 'NSW', '2021', ['Oxford Street', 560, [-33.8812, 151.2188], [-33.8898, 151.2345]]),
  ...suburb('Redfern', 'NSW', '2016', ['Cleveland Street', 500, [-33.8885, 151.196], [-33.8925, 151.2165]]),
  ...suburb(
    'Newtown',
    'NSW',
    '2042',
    ['King Street', 680, [-33.891, 151.189], [-33.906, 151.178]],
    ['Enmore Road', 260, [-33.898, 151.178], [-33.9, 151.171]],
    ['Australia Street', 240, [-33.89, 151.175], [-33.897, 151.1785]],
    ['Wilson Street', 400, [-33.897, 151.181], [-33.893, 151.195]],
    ['Alice Street', 170, [-33.9045, 151.18], [-33.903, 151.174]],
  ),
  ...suburb(
    'Marrickville',
    'NSW',
    '2204',
    ['Marrickville Road', 480, [-33.9145, 151.165], [-33.906, 151.146]],
    ['Illawarra Road', 450, [-33.902, 151.163], [-33.918, 151.15]],
  ),
  ...suburb('Manly', 'NSW', '2095', ['Pittwater Road', 300, [-33.796, 151.2845], [-33.785, 151.282]]),

  ...suburb(
    'Fitzroy',
    'VIC',
    '3065',
    ['Brunswick Street', 460, [-37.8078, 144.9768], [-37.793, 144.9793]],
    ['Gertrude Street', 260, [-37.806, 144.9743], [-37.8068, 144.9828]],
    ['Johnston Street', 250, [-37.798, 144.9752], [-37.799, 144.984]],
    ['Smith Street', 420, [-37.8085, 144.9825], [-37.794, 144.985]],
    ['Napier Street', 480, [-37.808, 144.979], [-37.7935, 144.9815]],
    ['George Street', 450, [-37.8082, 144.9803], [-37.7937, 144.9828]],
    ['Rose Street', 190, [-37.7955, 144.9757], [-37.7963, 144.9825]],
  ),
  ...suburb('Brighton', 'VIC', '3186', ['Bay Street', 440, [-37.9035, 144.989], [-37.9057, 145.008]]),

  ...suburb(
    'Norwood',
    'SA',
    '5067',
    ['The Parade', 290, [-34.9218, 138.623], [-34.9205, 138.642]],
    ['Osmond Terrace', 130, [-34.9145, 138.6325], [-34.926, 138.6335]],
    ['Magill Road', 200, [-34.9148, 138.624], [-34.914, 138.641]],
    ['Kensington Road', 180, [-34.927, 138.624], [-34.926, 138.642]],
    ['Edward Street', 140, [-34.9145, 138.635], [-34.9263, 138.636]],
    ['George Street', 110, [-34.918, 138.637], [-34.9262, 138.6378]],
    ['Beulah Road', 190, [-34.9183, 138.6235], [-34.9172, 138.6415]],
  ),
  ...suburb('Glenelg', 'SA', '5045', ['Jetty Road', 130, [-34.9795, 138.512], [-34.9803, 138.52]]),

  ...suburb(
    'Fremantle',
    'WA',
    '6160',
    ['South Terrace', 400, [-32.055, 115.7465], [-32.075, 115.754]],
    ['High Street', 300, [-32.056, 115.7415], [-32.051, 115.765]],
    ['Market Street', 90, [-32.052, 115.745], [-32.0552, 115.7468]],
    ['Queen Victoria Street', 120, [-32.0495, 115.7515], [-32.042, 115.755]],
    ['Hampton Road', 260, [-32.055, 115.7555], [-32.075, 115.758]],
    ['Marine Terrace', 240, [-32.057, 115.744], [-32.074, 115.752]],
    ['Ellen Street', 110, [-32.0515, 115.753], [-32.0495, 115.761]],
  ),
  ...suburb('Perth', 'WA', '6000', ['Hay Street', 1000, [-31.959, 115.878], [-31.95, 115.849]]),

  ...suburb(
    'Portland',
    'OR',
    '97210',
    ['NW 23rd Avenue', 2000, [45.5232, -122.6983], [45.5372, -122.699]],
    ['NW 21st Avenue', 2000, [45.5232, -122.6943], [45.5372, -122.695]],
    ['NW Lovejoy Street', 2600, [45.5302, -122.677], [45.5297, -122.705]],
    ['NW Glisan Street', 2400, [45.5267, -122.672], [45.5262, -122.701]],
    ['NW Thurman Street', 3000, [45.5357, -122.686], [45.5352, -122.713]],
    ['NW Everett Street', 2400, [45.5252, -122.672], [45.5247, -122.701]],
    ['W Burnside Street', 2400, [45.5231, -122.671], [45.5235, -122.701]],
  ),
  ...suburb('Gresham', 'OR', '97030', ['N Main Avenue', 1000, [45.4977, -122.4305], [45.505, -122.4305]]),
];

/** Places that are known by a name, without a number. */
export const landmarks = [
  { name: 'Central Station', street: 'Foveaux Street', number: 1 },
  { name: 'Enmore Theatre', street: 'Enmore Road', number: 118 },
  { name: 'Fitzroy Town Hall', street: 'Napier Street', number: 201 },
  { name: 'Fremantle Markets', street: 'South Terrace', number: 74 },
];
