import type { Lifetime } from '@/core/lifetime/lifetime';
import type { DeliveryDetails } from '@/core/model/address';
import { randomId } from '@/platform/crypto';
import type { Position } from '@/platform/location/contract';
import { type Place, places, type Suggestion } from '@/platform/places';

/** Milliseconds for which the text must stand before it is searched for. */
const pause = 250;

export type SearchArea = { near: Position; country: string };

export type SearchState = { suggestions: Suggestion[]; searching: boolean };

const detailsOf = (place: Place, { place_id, terms }: Suggestion): DeliveryDetails => ({
  address: place.formatted_address,
  shortAddress: place.name,
  addressComponents: place.address_components,
  coords: place.geometry?.location,
  place_id,
  containsStreetNumber: Boolean(place.types?.includes('establishment')) || /\d/.test(terms?.[0]?.value ?? ''),
});

/** From the first letters of an address to the place that was meant. One request at a time: each cancels the last. */
export class PlaceSearch {
  private session = randomId();
  private cancel = () => {};
  private stopWaiting = () => {};

  constructor(
    private life: Lifetime,
    private tell: (change: Partial<SearchState>) => void,
  ) {
    life.add(() => this.cancel());
  }

  type(text: string, area: SearchArea) {
    this.stopWaiting();
    this.stopWaiting = this.life.after(pause, () => void this.suggest(text, area));
  }

  /** The suggestion's address; null where it couldn't be had, or something else was asked meanwhile. */
  async choose(suggestion: Suggestion): Promise<DeliveryDetails | null> {
    this.stopWaiting();
    const request = this.begin();
    this.tell({ searching: false });
    // Asking for a place ends the session, even if the answer isn't waited for.
    const endSession = () => {
      this.session = randomId();
    };
    request.signal.addEventListener('abort', endSession);
    const place = await places.details(suggestion.place_id, request);
    request.signal.removeEventListener('abort', endSession);
    if (place === 'cancelled' || place === 'failed') return null;
    endSession();
    return place === 'refused' ? null : detailsOf(place, suggestion);
  }

  private async suggest(input: string, area: SearchArea) {
    const request = this.begin();
    if (!input) return this.tell({ suggestions: [], searching: false });
    this.tell({ searching: true });
    const reply = await places.suggest({ input, ...area }, request);
    if (reply !== 'cancelled') this.tell({ searching: false, ...(Array.isArray(reply) && { suggestions: reply }) });
  }

  private begin() {
    this.cancel();
    const controller = new AbortController();
    this.cancel = () => controller.abort();
    return { session: this.session, signal: controller.signal };
  }
}
