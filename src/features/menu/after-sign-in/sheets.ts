import type React from 'react';
import type { SignInStep, SignUpPromptReason } from './steps';

export type SignInSheetProps = {
  promptedBy?: SignUpPromptReason;
  /** The step is done and its sheet has gone; the store has the customer as they are now. */
  onDone: () => void;
  /** The customer closed the sheet. */
  onClosed: () => void;
};

/** The sheet of each step; one that isn't there yet draws nothing. */
export const signInSheets: Partial<Record<SignInStep, React.ComponentType<SignInSheetProps>>> = {};
