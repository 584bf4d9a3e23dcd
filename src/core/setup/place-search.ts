import type { Lifetime } from '@/core/lifetime/lifetime';
import { patience, within } from '@/core/lifetime/within';
import type { DeliveryDetails } from '@/core/model/address';
import { randomId } from '@/platform/crypto';
import type { Position } from '@/platform/location/contract';
import { type Place, places, type Suggestion } from '@/platform/places';

/** Milliseconds for which the text must stand before it is searched for. */
const pause = 250;

export type SearchArea = { near: Position; country: string };

export type SearchState = {
  suggestions: Suggestion[];
  searching: boolean;
  /** The suggested place whose details are on their way. */
  chosen: string | null;
  trouble: 'searchFailed' | 'nothingFound' | 'placeFailed' | null;
};

export const beforeSearch: SearchState = { suggestions: [], searching: false, chosen: null, trouble: null };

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
    this.tell({ searching: false, chosen: suggestion.place_id, trouble: null });
    // Asking for a place ends the session, even if the answer isn't waited for.
    const endSession = () => {
      this.session = randomId();
    };
    request.signal.addEventListener('abort', endSession);
    const place = await within(patience, places.details(suggestion.place_id, request), 'failed');
    request.signal.removeEventListener('abort', endSession);
    if (place === 'cancelled') return null;
    if (place !== 'failed') endSession();
    const isFound = typeof place === 'object';
    this.tell({ chosen: null, trouble: isFound ? null : 'placeFailed' });
    return isFound ? detailsOf(place, suggestion) : null;
  }

  private async suggest(input: string, area: SearchArea) {
    const request = this.begin();
    if (!input) return this.tell(beforeSearch);
    this.tell({ searching: true, chosen: null });
    const reply = await within(patience, places.suggest({ input, ...area }, request), 'failed');
    if (reply === 'cancelled') return;
    if (typeof reply === 'string') return this.tell({ searching: false, trouble: 'searchFailed' });
    this.tell({ searching: false, suggestions: reply, trouble: reply.length > 0 ? null : 'nothingFound' });
  }

  private begin() {
    this.cancel();
    const controller = new AbortController();
    this.cancel = () => controller.abort();
    return { session: this.session, signal: controller.signal };
  }
}
