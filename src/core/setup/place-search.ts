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

const wordsOf = (text = '') => text.split(/\W+/);

/** Whether a rider finds the door: a named place will do, but no whole street, not even "NW 23rd Avenue". */
function isPrecise({ types = [], address_components = [] }: Place, { terms: [first] = [] }: Suggestion) {
  const part = (type: string) => address_components.find((each) => each.types.includes(type));
  if (types.includes('establishment') || part('street_number')) return true;
  // A suggested house may come back as its street alone, so a number in the suggestion counts too. One that the street's
  // own name has doesn't, unless it stands by itself: 12, Highway 12.
  const streetName = types.includes('route') ? wordsOf(part('route')?.long_name) : [];
  const isNumber = (word: string) => /\d/.test(word) && (word === first?.value || !streetName.includes(word));
  return wordsOf(first?.value).some(isNumber);
}

const detailsOf = (place: Place, suggestion: Suggestion): DeliveryDetails => ({
  address: place.formatted_address,
  shortAddress: place.name,
  addressComponents: place.address_components,
  coords: place.geometry?.location,
  place_id: suggestion.place_id,
  containsStreetNumber: isPrecise(place, suggestion),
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
