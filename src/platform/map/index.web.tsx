import { type CSSProperties, type PointerEvent, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { type MapMarker, type MapProps, type MapStyleRule, markerSize } from './contract';
import { offsetOf, type Spot, scaleAt, spotOf, worldWidth } from './mercator';

type Camera = Spot & { zoom: number; glides?: boolean };

/** Points between two lines of the ground. */
const mesh = 64;
/** Points from the middle beyond which no screen shows a marker. */
const reach = 1600;
const glide = '300ms ease-out';

const landColour = (rules: readonly MapStyleRule[] = []) =>
  rules
    .filter(({ featureType = 'all', elementType = 'all' }) =>
      /^(all|landscape) (all|geometry)$/.test(`${featureType} ${elementType}`),
    )
    .flatMap(({ stylers }) => stylers)
    .findLast(({ color }) => typeof color === 'string')?.color as string | undefined;

/** A browser has no streets to show: markers stand where they belong on a bare ground, with a scale. */
export function MapView(props: MapProps) {
  const { ref, zoom, markers, onMarkerPress, still, device, rules, coveredBelow = 0 } = props;
  const { latitude, longitude } = props.centre;
  const [camera, setCamera] = useState<Camera>({ ...spotOf(props.centre), zoom });
  const finger = useRef<Spot | null>(null);

  useEffect(() => setCamera({ ...spotOf({ latitude, longitude }), zoom, glides: true }), [latitude, longitude, zoom]);
  useImperativeHandle(ref, () => ({ moveTo: (centre) => setCamera({ ...spotOf(centre), zoom, glides: true }) }));

  const zoomBy = (steps: number) =>
    setCamera(({ x, y, zoom }) => ({ x, y, zoom: Math.min(Math.max(zoom + steps, 1), 18) }));

  const grab = ({ clientX: x, clientY: y, currentTarget, pointerId }: PointerEvent) => {
    finger.current = { x, y };
    currentTarget.setPointerCapture(pointerId);
  };

  const drag = ({ clientX, clientY }: PointerEvent) => {
    const last = finger.current;
    if (!last) return;
    finger.current = { x: clientX, y: clientY };
    setCamera(({ x, y, zoom }) => ({
      x: x - (clientX - last.x) / worldWidth(zoom),
      y: Math.min(Math.max(y - (clientY - last.y) / worldWidth(zoom), 0), 1),
      zoom,
    }));
  };

  const letGo = () => {
    finger.current = null;
  };

  const placed = ({ x, y }: Spot): CSSProperties => ({
    position: 'absolute',
    left: '50%',
    top: `calc(50% - ${coveredBelow / 2}px)`,
    translate: `${x}px ${y}px`,
    transition: camera.glides ? `translate ${glide}` : undefined,
  });
  const shift = (along: number) => `${-(along * worldWidth(camera.zoom)) % mesh}px`;
  const scale = scaleAt(camera, camera.zoom, 100);

  return (
    <View style={[{ overflow: 'hidden', backgroundColor: landColour(rules) ?? '#F1EEE8' }, props.style]}>
      <div
        role="img"
        aria-label="Map"
        style={{
          ...styles.ground,
          backgroundPosition: `${shift(camera.x)} ${shift(camera.y)}`,
          ...(!still && { cursor: 'grab', touchAction: 'none' }),
        }}
        {...(!still && {
          onPointerDown: grab,
          onPointerMove: drag,
          onLostPointerCapture: letGo,
          onWheel: ({ deltaY }) => zoomBy(-deltaY / 200),
        })}
      />
      {device && <div style={{ ...placed(offsetOf(spotOf(device), camera, camera.zoom)), ...styles.device }} />}
      {markers.map((marker) => {
        const offset = offsetOf(spotOf(marker.position), camera, camera.zoom);
        if (!(Math.hypot(offset.x, offset.y) < reach)) return null;
        const isNamed = !still && (camera.zoom >= 11.5 || Boolean(marker.highlighted));
        return <Pin key={marker.id} marker={marker} place={placed(offset)} isNamed={isNamed} onPress={onMarkerPress} />;
      })}
      <div style={{ ...styles.scale, width: scale.points }}>{scale.text}</div>
      {!still && (
        <div style={styles.zoom}>
          <button type="button" aria-label="Zoom in" style={styles.zoomButton} onClick={() => zoomBy(1)}>
            +
          </button>
          <button type="button" aria-label="Zoom out" style={styles.zoomButton} onClick={() => zoomBy(-1)}>
            −
          </button>
        </div>
      )}
    </View>
  );
}

type PinProps = { marker: MapMarker; place: CSSProperties; isNamed: boolean; onPress?: (id: string) => void };

function Pin({ marker: { id, label, picture, highlighted, bearing }, place, isNamed, onPress }: PinProps) {
  const marginTop = bearing === undefined ? -markerSize : -markerSize / 2;
  return (
    <button
      type="button"
      aria-label={`${label} on the map`}
      aria-pressed={highlighted}
      disabled={!onPress}
      onClick={() => onPress?.(id)}
      style={{ ...place, ...styles.pin, marginTop, cursor: onPress && 'pointer' }}
    >
      {picture ? (
        <img src={picture} alt="" draggable={false} style={{ ...styles.picture, rotate: `${bearing ?? 0}deg` }} />
      ) : (
        <svg viewBox="-2 -6 28 28" aria-hidden="true" style={styles.picture}>
          <path d="M12 22C7 16 5 13 5 9a7 7 0 0 1 14 0c0 4-2 7-7 13Z" fill={highlighted ? '#222222' : '#D93025'} />
          <circle cx="12" cy="9" r="2.6" fill="#FFFFFF" />
        </svg>
      )}
      {isNamed && <span style={styles.name}>{label}</span>}
    </button>
  );
}

const line = 'rgba(0,0,0,0.06) 1px, transparent 1px';
const lettering = { font: '600 12px/16px system-ui, sans-serif', color: '#444444', whiteSpace: 'nowrap' };

const styles = {
  ground: {
    position: 'absolute',
    inset: 0,
    backgroundImage: `linear-gradient(${line}), linear-gradient(90deg, ${line})`,
    backgroundSize: `${mesh}px ${mesh}px`,
  },
  device: {
    width: 14,
    height: 14,
    margin: -10,
    border: '3px solid #FFFFFF',
    borderRadius: '50%',
    background: '#1A73E8',
    boxShadow: '0 0 0 10px rgba(26,115,232,0.16)',
    pointerEvents: 'none',
  },
  pin: {
    width: markerSize,
    height: markerSize,
    marginLeft: -markerSize / 2,
    padding: 0,
    border: 0,
    background: 'none',
  },
  picture: { display: 'block', width: markerSize, height: markerSize, objectFit: 'contain' },
  name: { ...lettering, position: 'absolute', left: '50%', top: '100%', translate: '-50% 2px', pointerEvents: 'none' },
  scale: { ...lettering, position: 'absolute', left: 16, top: 12, borderBottom: '2px solid', pointerEvents: 'none' },
  zoom: { position: 'absolute', right: 16, top: 12, display: 'grid', gap: 8 },
  zoomButton: {
    ...lettering,
    width: 44,
    height: 44,
    border: 0,
    borderRadius: 22,
    fontSize: 20,
    background: '#FFFFFF',
    boxShadow: '0 1px 4px rgba(0,0,0,0.2)',
    cursor: 'pointer',
  },
} satisfies Record<string, CSSProperties>;
