import type React from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { Position } from '@/platform/location/contract';

/** A rule in Google's format for the look of a map. */
export type MapStyleRule = { featureType?: string; elementType?: string; stylers: Record<string, unknown>[] };

export type MapMarker = {
  id: string;
  position: Position;
  label: string;
  /** The address of its picture; without one it is a pin. */
  picture?: string;
  highlighted?: boolean;
  /** Degrees from north, clockwise. Such a picture has its middle on the position, any other its foot. */
  bearing?: number;
};

export type MapHandle = {
  /** Glides there, at the map's `zoom`. */
  moveTo(centre: Position): void;
};

export type MapProps = {
  ref?: React.Ref<MapHandle>;
  /** The camera goes there whenever this changes; in between it is the customer's. */
  centre: Position;
  /** 0 shows the world, and each step halves what is shown. */
  zoom: number;
  /** Later ones lie above earlier ones. */
  markers: readonly MapMarker[];
  onMarkerPress?: (id: string) => void;
  /** A picture of a place that can't be moved. */
  still?: boolean;
  /** The device's own position, where it is known and is to be shown. */
  device?: Position | null;
  rules?: readonly MapStyleRule[];
  /** Points at the bottom that something covers. */
  coveredBelow?: number;
  /** For weak devices: a marker's picture is drawn again only when there is a reason. */
  drawsMarkersOnce?: boolean;
  style?: StyleProp<ViewStyle>;
};

export const markerSize = 56;
