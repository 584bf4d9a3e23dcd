import { useEffect, useState } from 'react';

/** Milliseconds without a key before a text that fails its rule is marked. */
const pause = 1000;

type Options = {
  /** What is held of the typed text; it is trimmed unless this is given. */
  tidy?: (typed: string, held: string) => string;
  /** A text that fails is marked at once, not only when the typing pauses. */
  atOnce?: boolean;
  /** The text that the field opens with is judged too. */
  fromStart?: boolean;
  /** What stands below the field while it is marked. */
  problem?: string;
};

const trim = (typed: string) => typed.trim();

/** A field's text with its rule: it turns valid as soon as it passes, and invalid when the typing pauses. */
export function useChecked(first: string, rule: (text: string) => boolean, options: Options = {}) {
  const { tidy = trim, atOnce = false, fromStart = false, problem } = options;
  const [held, hold] = useState({ value: first, invalid: fromStart && !rule(first), validating: false });
  const { value, invalid, validating } = held;

  useEffect(() => {
    if (!held.validating) return;
    const timer = setTimeout(() => hold({ ...held, invalid: true, validating: false }), pause);
    return () => clearTimeout(timer);
  }, [held]);

  const judge = (text: string, now: boolean) =>
    hold((before) => {
      const fails = !rule(text);
      const waits = fails && !now && !before.invalid;
      return { value: text, invalid: fails && !waits, validating: waits };
    });

  return {
    value,
    validating,
    /** Neither marked nor about to be. */
    passes: !invalid && !validating,
    /** Judges the text now, as for a press of the form's button; answers whether it passes. */
    check: () => {
      judge(value, true);
      return rule(value);
    },
    /** To spread on the `Field`. */
    field: {
      value,
      invalid,
      error: invalid ? problem : undefined,
      onChangeText: (typed: string) => judge(tidy(typed, value), atOnce),
    },
  };
}

export type Checked = ReturnType<typeof useChecked>;
