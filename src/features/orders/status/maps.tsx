/*
 * Draws two maps: a still one of the store, and a live one of the driver and the delivery address.
 * Both use the same colour rules and the same rounded frame. The store's map has a fixed zoom,
 * while the live one derives its zoom from the distance that is left.
 */
import { StyleSheet, View } from 'react-native';
import type { DriverOnMap } from '@/core/following/driver';
import { positionOf, userDistanceFromStore } from '@/core/model/distance';
import type { Site } from '@/core/model/site';
import { hasPosition } from '@/core/sites/nearest';
import { themeImage } from '@/core/theme';
import { MapView } from '@/platform/map';
import type { MapStyleRule } from '@/platform/map/contract';
import { colours, radius } from '@/ui/look';

const off = { visibility: 'off' };
const land = { color: '#ede4d7' };
const way = { color: '#f8f2e8' };

/**
 * Stylers are collected in the order given: rule('poi', 'all', land, off) has the stylers [land,
 * off].
 */
const rule = (featureType: string, elementType: string, ...stylers: MapStyleRule['stylers']) => ({
  featureType,
  elementType,
  stylers,
});

/**
 * Broad rules stand before the narrower ones that refine them: 'road' is coloured as a whole
 * before its icons are turned off.
 */
const sandy = [
  rule('all', 'labels', off),
  rule('administrative', 'all', land),
  rule('administrative', 'geometry', off),
  rule('administrative.land_parcel', 'all', off),
  rule('administrative.neighborhood', 'all', off),
  rule('landscape', 'all', land),
  rule('poi', 'all', land, off),
  rule('road', 'all', way),
  rule('road', 'labels.icon', off),
  rule('transit', 'all', way, off),
  rule('water', 'all', { color: '#dcd2c2' }),
];

/** Where the order is made; nothing where that isn't known. */
export function SiteMap({ site }: { site: Site }) {
  if (!hasPosition(site)) return null;
  const position = positionOf(site);
  const marker = { id: 'site', position, label: site.name, picture: themeImage('map-marker')?.uri };
  return (
    <View style={styles.small}>
      <MapView still centre={position} zoom={15} markers={[marker]} rules={sandy} style={StyleSheet.absoluteFill} />
    </View>
  );
}

/** In whole steps, so that the camera rests while the driver moves. At 15 a phone shows a kilometre and more. */
const zoomFor = (kilometres: number) => Math.min(16, Math.floor(15 - Math.log2(kilometres / 0.45)));

/** The delivery address in the middle, and the driver on the way to it. */
export function LiveDriverMap({ driverCoords, carRotation, addressCoords }: DriverOnMap) {
  // The bearing is passed only together with a picture, so without one the driver has a plain
  // marker that isn't turned.
  const car = themeImage('driver-marker')?.uri;
  const markers = [
    { id: 'address', position: addressCoords, label: 'Your address' },
    {
      id: 'driver',
      position: driverCoords,
      label: 'Your driver',
      highlighted: true,
      ...(car && { picture: car, bearing: carRotation }),
    },
  ];
  // At 0.45 km the logarithm is 0 and the zoom 15, and each doubling takes off one: 0.9 km gives
  // 14 and 1.8 km gives 13. At 3 km, 12.26 is rounded down to 12. Very near, the result is capped
  // at 16, which also covers a distance of 0, where the logarithm is minus infinity.
  const zoom = zoomFor(userDistanceFromStore(driverCoords, addressCoords));
  return (
    <View style={styles.large}>
      <MapView centre={addressCoords} zoom={zoom} markers={markers} rules={sandy} style={StyleSheet.absoluteFill} />
    </View>
  );
}

/**
 * The hidden overflow cuts the map to the rounded corners. The map fills its frame absolutely and
 * gives it no height, so each frame below must set one.
 */
const frame = { borderRadius: radius.large, overflow: 'hidden', backgroundColor: colours.tint } as const;

/**
 * The live map grows into the free height of its parent but keeps at least 240.
 */
const styles = StyleSheet.create({
  small: { ...frame, height: 120 },
  large: { ...frame, flexGrow: 1, minHeight: 240 },
});
