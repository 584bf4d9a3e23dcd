import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Image, Platform, StyleSheet } from 'react-native';
import NativeMap, {
  type MapStyleElement,
  Marker,
  type MapMarker as NativeMarker,
  PROVIDER_GOOGLE,
} from 'react-native-maps';
import { settings } from '@/platform/settings';
import { type MapMarker, type MapProps, markerSize } from './contract';

/** Google's map ends the app on an iPhone that has no key for it. */
const hasGoogle = Platform.OS === 'android' || (!settings.sandbox && settings.GOOGLE_PLACES_API_KEY !== '');

/** Apple's map takes metres above the ground in place of a zoom. */
const cameraAt = (center: MapProps['centre'], zoom: number) => ({
  center,
  zoom,
  altitude: 2 ** (26.5 - zoom),
  pitch: 0,
  heading: 0,
});

const stillMap = {
  liteMode: true,
  cacheEnabled: true,
  scrollEnabled: false,
  zoomEnabled: false,
  zoomTapEnabled: false,
  zoomControlEnabled: false,
  rotateEnabled: false,
  pitchEnabled: false,
  showsCompass: false,
  showsBuildings: false,
  showsIndoors: false,
};

export function MapView(props: MapProps) {
  const { ref, zoom, markers, onMarkerPress, still, device, rules, coveredBelow = 0, drawsMarkersOnce } = props;
  const { latitude, longitude } = props.centre;
  const map = useRef<NativeMap>(null);
  const [isReady, setReady] = useState(false);

  useImperativeHandle(ref, () => ({ moveTo: (centre) => map.current?.animateCamera(cameraAt(centre, zoom)) }));

  useEffect(() => {
    if (isReady) map.current?.setCamera(cameraAt({ latitude, longitude }, zoom));
  }, [isReady, latitude, longitude, zoom]);

  return (
    <NativeMap
      ref={map}
      style={props.style}
      provider={hasGoogle ? PROVIDER_GOOGLE : undefined}
      initialCamera={cameraAt(props.centre, zoom)}
      onMapReady={() => setReady(true)}
      customMapStyle={rules as MapStyleElement[] | undefined}
      // Android has no map to pad before it is ready.
      mapPadding={isReady ? { top: 0, right: 0, bottom: coveredBelow, left: 0 } : undefined}
      showsUserLocation={Boolean(device)}
      showsMyLocationButton={!still}
      toolbarEnabled={false}
      moveOnMarkerPress={false}
      {...(still && stillMap)}
    >
      {markers.map((marker, index) => (
        <Pin key={marker.id} marker={marker} index={index} isDrawnOnce={drawsMarkersOnce} onPress={onMarkerPress} />
      ))}
    </NativeMap>
  );
}

type PinProps = { marker: MapMarker; index: number; isDrawnOnce?: boolean; onPress?: (id: string) => void };

function Pin({ marker: { id, position, label, picture, bearing }, index, isDrawnOnce, onPress }: PinProps) {
  const pin = useRef<NativeMarker>(null);
  const redraw = () => isDrawnOnce && pin.current?.redraw();
  return (
    <Marker
      ref={pin}
      coordinate={position}
      accessibilityLabel={label}
      zIndex={index}
      rotation={bearing}
      anchor={{ x: 0.5, y: bearing === undefined ? 1 : 0.5 }}
      tracksViewChanges={!isDrawnOnce}
      onPress={() => {
        onPress?.(id);
        setTimeout(redraw, 1000);
      }}
    >
      {picture ? (
        <Image source={{ uri: picture }} resizeMode="contain" fadeDuration={0} onLoad={redraw} style={styles.picture} />
      ) : null}
    </Marker>
  );
}

const styles = StyleSheet.create({ picture: { width: markerSize, height: markerSize } });
