import ThemeMethods from '@/core/theme';
import { files } from '@/platform/files';
import type { MapStyleRule } from '@/platform/map/contract';

const rule = (featureType: string, elementType: string, color?: string): MapStyleRule => ({
  featureType,
  elementType,
  stylers: [color ? { color } : { visibility: 'off' }],
});

/** Pale and grey, without names: only the stores stand out. */
export const defaultMapStyle = [
  rule('all', 'geometry', '#f5f5f5'),
  rule('all', 'labels'),
  rule('all', 'labels.icon'),
  rule('administrative.neighborhood', 'all'),
  rule('poi', 'geometry', '#eeeeee'),
  rule('poi.park', 'geometry', '#e5e5e5'),
  rule('road', 'geometry', '#ffffff'),
  rule('road.highway', 'geometry', '#dadada'),
  rule('transit.line', 'geometry', '#e5e5e5'),
  rule('transit.station', 'geometry', '#eeeeee'),
  rule('water', 'geometry', '#c9c9c9'),
  rule('water', 'geometry.fill', '#dff2f6'),
];

/** The brand's own style where its theme has one that can be read. */
export async function readMapStyle(): Promise<MapStyleRule[]> {
  const file = ThemeMethods.getAsset('customMapStyles');
  try {
    const rules = file ? JSON.parse(await files.readText(file)) : null;
    if (Array.isArray(rules) && rules.length > 0) return rules;
  } catch (cause) {
    console.warn("The theme's map style can't be read", cause);
  }
  return defaultMapStyle;
}
