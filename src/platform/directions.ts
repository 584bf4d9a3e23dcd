import { Platform } from 'react-native';
import { links } from './links';

export type Destination = { address: string; latitude: number; longitude: number };

async function hasGoogleMaps() {
  if (Platform.OS !== 'ios') return true;
  try {
    if (await links.canOpen('comgooglemaps://?center=40.765819,-73.975866')) return true;
    console.warn('Cannot open google maps. Falling back to apple maps');
  } catch (cause) {
    console.warn('open google maps error: ', cause);
  }
  return false;
}

/** Has the device's map app show the way; rejects where nothing opens. */
export async function openDirections({ address, latitude, longitude }: Destination) {
  // A street line alone is found in many towns.
  const place = encodeURIComponent(latitude && longitude ? `${latitude},${longitude}` : address);
  await links.open(
    (await hasGoogleMaps())
      ? `https://www.google.com/maps/dir/?api=1&destination=${place}`
      : `https://maps.apple.com/?daddr=${place}&q=${encodeURIComponent(address)}`,
  );
}
