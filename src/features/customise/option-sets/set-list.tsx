import React, { startTransition } from 'react';
import type { View } from 'react-native';
import { isNested, kindOf, type ShownSet } from '@/core/customise/dish';
import { answersIn, isFull, isIn, needsChoice, type Options } from '@/core/customise/options';
import { priceDish } from '@/core/customise/price';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { Choosing } from '@/features/customise/choosing';
import type { Mode } from '@/features/customise/mode';
import { haptic } from '@/ui/haptic';
import { easeNextLayout } from '@/ui/motion/layout';
import { type BlockListener, SetBlock } from './set-block';
import type { Flag } from './set-header';
import { drawnOptions, rowCount, scrollsSideways, visibleSets, waitsForPrevious } from './shown-sets';

type Props = {
  sets: ShownSet[];
  choosing: Choosing;
  mode: Mode;
  /** For the limits of a set that is pointed at. */
  errorColour: string;
  scrollTo: (view: View) => void;
};

type State = {
  /** So many rows are drawn by now, counted through all sets. */
  drawn: number;
  /** Of a very long list: all is drawn and has its size. */
  atRest: boolean;
  /** The sets that can be closed, and that were opened. */
  opened: number[];
  flagged: (Flag & { set: ShownSet }) | null;
};

/** A screenful is drawn at once; the rest follows in steps, once the sheet stands. */
const firstRows = 16;
const rowsPerStep = 12;
const arrival = 350;

const veryLong = 100;

function creditsIn(set: ShownSet, marked: Options) {
  const credits: Record<number, number> = {};
  for (const { id, swapPrice } of marked.filter(isIn(set))) if (swapPrice) credits[id] = (credits[id] ?? 0) + swapPrice;
  return credits;
}

/** The sets of a dish, or those that one of its options opened. */
export class SetList extends React.Component<Props, State> {
  state: State = { drawn: firstRows, atRest: false, opened: [], flagged: null };
  private life = new Lifetime();
  private views = new Map<ShownSet, View | null>();
  private flags = 0;

  componentDidMount() {
    this.life.after(arrival, this.drawMore);
  }

  componentWillUnmount() {
    this.life.end();
  }

  private drawMore = () => {
    const all = rowCount(this.props.sets);
    if (this.state.drawn >= all) {
      if (all >= veryLong) this.life.after(arrival, () => this.setState({ atRest: true }));
      return;
    }
    startTransition(() =>
      this.setState(
        ({ drawn }) => ({ drawn: drawn + rowsPerStep }),
        () => this.life.after(0, this.drawMore),
      ),
    );
  };

  /** Leads to the first set that needs a choice. */
  guide() {
    const set = visibleSets(this.props.sets).find(needsChoice(this.props.choosing.options));
    if (!set) return;
    this.setState(({ opened }) => ({ opened: [...opened, set.id] }));
    this.show(set, () =>
      this.life.after(100, () => {
        haptic('notificationError');
        this.flag(set);
      }),
    );
  }

  /** Takes the colour off the set that was pointed at. */
  unflag() {
    this.flag(null);
  }

  private flag(set: ShownSet | null) {
    this.flags += 1;
    this.setState({ flagged: set && { set, colour: this.props.errorColour, serial: this.flags } });
  }

  /** It may not be drawn yet. */
  private show(set: ShownSet, afterwards?: () => void) {
    const sets = visibleSets(this.props.sets);
    const needed = rowCount(sets.slice(0, sets.indexOf(set))) + firstRows;
    this.setState(
      ({ drawn }) => ({ drawn: Math.max(drawn, needed) }),
      () => {
        const view = this.views.get(set);
        if (view) this.props.scrollTo(view);
        afterwards?.();
      },
    );
  }

  private listener: BlockListener = {
    tap: (set, item) => {
      const { choosing, mode } = this.props;
      const sideways = scrollsSideways(set);
      const isAtLimit = kindOf(set) === 'multiple' && set.min_selected_modifiers > 0 && isFull(choosing.options, set);
      this.flag(mode.flashesLimit && isAtLimit && !sideways && !isNested(set) ? set : null);
      choosing.tap(set, item);

      const sets = visibleSets(this.props.sets);
      const next = sideways && sets[sets.indexOf(set) + 1];
      if (next && answersIn(choosing.options, next).length < next.min_selected_modifiers) this.show(next);
    },
    count: (set, item, by) => {
      this.unflag();
      this.props.choosing.count(set, item, by);
    },
    remove: (pick) => this.props.choosing.remove(pick),
    toggle: ({ id }) => {
      if (!this.props.mode.dressesFolded) easeNextLayout();
      this.setState(({ opened }) => ({
        opened: opened.includes(id) ? opened.filter((each) => each !== id) : [...opened, id],
      }));
    },
    place: (set, view) => void this.views.set(set, view),
  };

  render() {
    const { choosing, mode } = this.props;
    const { drawn, atRest, opened, flagged } = this.state;
    const { dish, terms, choice, options } = choosing;
    const marked = priceDish(dish, choice, terms).options;
    const sets = visibleSets(this.props.sets);
    const folds = sets.map((set, position) => {
      const canClose = set.collapsible || (mode.foldsUnanswered && waitsForPrevious(sets, position, options));
      return canClose ? (opened.includes(set.id) ? 'open' : 'closed') : undefined;
    });
    const drawnOf = drawnOptions(sets, drawn, (position) => folds[position] === 'closed');

    return sets.map((set, position) => {
      const kind = kindOf(set);
      const own = drawnOf[position];
      if (!kind || own === null) return null;
      return (
        <SetBlock
          key={set.id}
          set={set}
          kind={kind}
          dish={dish}
          variation={choice.variation}
          terms={terms}
          mode={mode}
          entries={options.filter((entry) => isIn(set)(entry) || entry.parent_option_set_id === set.id)}
          credits={creditsIn(set, marked)}
          drawn={own}
          atRest={atRest}
          fold={folds[position]}
          flag={flagged?.set === set ? flagged : undefined}
          listener={this.listener}
        />
      );
    });
  }
}
