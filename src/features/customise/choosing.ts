import { type Choice, type Dish, kindOf, type ShownSet, setsUnder } from '@/core/customise/dish';
import { changeCount, choose, chosenAs, pick, withdraw, without } from '@/core/customise/options';
import { priceDish, type Terms } from '@/core/customise/price';
import { Live } from '@/core/lifetime/live';
import type { CartModifierEntry } from '@/core/model/cart';
import type { OptionItem } from '@/core/model/menu';
import { randomId } from '@/platform/crypto';
import { visibleSets } from './option-sets/shown-sets';

/** An option whose own choices are being made. */
export type Opened = { set: ShownSet; option: CartModifierEntry; sets: ShownSet[] };

/** What a customer is making of a dish, tap by tap. */
export class Choosing {
  private live: Live<Choice & { opened: Opened | null }>;

  constructor(
    readonly dish: Dish,
    readonly terms: Terms,
    first: Choice,
    draw: () => void,
  ) {
    this.live = new Live({ ...first, opened: null as Opened | null }, draw);
  }

  get choice(): Choice {
    return this.live.get();
  }

  get options() {
    return this.choice.options;
  }

  get opened() {
    return this.live.get().opened;
  }

  /** Of one unit. */
  get total() {
    return priceDish(this.dish, this.choice, this.terms).total;
  }

  set(change: Partial<Pick<Choice, 'variation' | 'notes'>>) {
    this.live.set(change);
  }

  tap(set: ShownSet, item: OptionItem) {
    const before = this.options;
    const options = kindOf(set) === 'deal' ? pick(before, set, item, randomId()) : choose(before, set, item);
    const option = chosenAs(options, set, item);
    const sets = option && !before.includes(option) ? visibleSets(setsUnder(this.dish, option)) : [];
    this.live.set({ options, ...(option && sets.length > 0 && { opened: { set, option, sets } }) });
  }

  count(set: ShownSet, item: OptionItem, by: 1 | -1) {
    this.live.set({ options: changeCount(this.options, set, item, by) });
  }

  remove(option: CartModifierEntry) {
    this.live.set({ options: without(this.options, option) });
  }

  /** The opened option stays, with what was chosen under it. */
  keep = () => this.live.set({ opened: null });

  dismiss = () => {
    const { opened, options } = this;
    if (opened) this.live.set({ opened: null, options: withdraw(this.dish, options, opened.set, opened.option) });
  };
}
