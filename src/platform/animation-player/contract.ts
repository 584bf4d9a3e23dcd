import type React from 'react';

export type AnimationPlayerHandle = {
  /** From one frame to another, or the whole. */
  play(from?: number, to?: number): void;
  pause(): void;
  /** Back to the first frame, where it rests. */
  reset(): void;
};

/** Fills the box that it is put in. */
export type PlayerProps = {
  ref?: React.Ref<AnimationPlayerHandle>;
  /** The vector animation's document, or the address of one. */
  source: object | { uri: string };
  loop: boolean;
  autoPlay: boolean;
  /** Colours by layer. */
  colors?: { layer: string; color: string }[];
  /** Called at the end of a run that isn't repeated. */
  onEnd?: () => void;
};
