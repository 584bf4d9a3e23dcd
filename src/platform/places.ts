import type { Position } from './location/contract';
import { settings } from './settings';

export type Suggestion = {
  place_id: string;
  structured_formatting?: { main_text?: string; secondary_text?: string };
  terms?: { value: string }[];
};

export type Place = {
  formatted_address: string;
  name: string;
  address_components?: { long_name: string; types: string[] }[];
  geometry?: { location?: { lat: number; lng: number } };
  types?: string[];
};

/** "refused": the service answered, but not with what was asked for. "failed": no answer came. */
export type PlacesReply<T> = T | 'refused' | 'cancelled' | 'failed';

/** Requests from the first letter to the chosen place share a `session`, by which they are billed. */
type InSession = { session: string; signal: AbortSignal };

const base = () => settings.GOOGLE_PLACES_URL || 'https://maps.googleapis.com/maps/api';

/** Whether a text names a request to this service. Those hold the key and what somebody typed, so no log gets them. */
export const namesPlacesRequest = (text: unknown) => String(text).includes(base());

type Answer = { status?: string; error_message?: string };

async function ask<Members>(
  operation: string,
  query: Record<string, string>,
  signal?: AbortSignal,
): Promise<PlacesReply<Answer & Partial<Members>>> {
  const parameters = new URLSearchParams({ ...query, key: settings.GOOGLE_PLACES_API_KEY });
  try {
    const answer = await (await fetch(`${base()}/${operation}/json?${parameters}`, { signal })).json();
    if (signal?.aborted) return 'cancelled';
    if (answer.status === 'OK' || answer.status === 'ZERO_RESULTS') return answer;
    console.warn(`${operation} was refused`, answer.error_message ?? answer.status);
    return 'refused';
  } catch {
    // The cause may quote the request's address.
    const end = signal?.aborted ? 'cancelled' : 'failed';
    console.warn(`${operation} ${end}`);
    return end;
  }
}

/** Google's web services for addresses; the sandbox answers the same requests. */
export const places = {
  async suggest(
    { input, country, near }: { input: string; country: string; near: Position },
    { session, signal }: InSession,
  ): Promise<PlacesReply<Suggestion[]>> {
    const query = {
      input,
      components: `country:${country.toLowerCase()}`,
      location: `${near.latitude}, ${near.longitude}`,
      radius: '100000',
      sessiontoken: session,
    };
    const reply = await ask<{ predictions: Suggestion[] }>('place/autocomplete', query, signal);
    return typeof reply === 'string' ? reply : (reply.predictions ?? []);
  },

  async details(placeid: string, { session, signal }: InSession): Promise<PlacesReply<Place>> {
    const fields = 'geometry,address_component,formatted_address,name,place_id,type';
    const reply = await ask<{ result: Place }>('place/details', { placeid, fields, sessiontoken: session }, signal);
    return typeof reply === 'string' ? reply : (reply.result ?? 'refused');
  },

  /** Where the best match for a text is, in this country first; null where there is none, or no answer. */
  async geocode(address: string, country: string): Promise<Position | null> {
    // The service knows countries by the ending of their web addresses.
    const region = country === 'GB' ? 'uk' : country.toLowerCase();
    const reply = await ask<{ results: Place[] }>('geocode', { address, region });
    const found = typeof reply === 'string' ? undefined : reply.results?.[0]?.geometry?.location;
    return found ? { latitude: found.lat, longitude: found.lng } : null;
  },
};
