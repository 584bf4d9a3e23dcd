import React from 'react';
import { store } from '@/core/state/store';
import { signInSheets } from './sheets';
import { type SignInStep, type SignUpPromptReason, stepAfter } from './steps';

export type AfterSignInProps = {
  reason?: SignUpPromptReason;
  /** "sign-up" unless given. */
  firstStep?: SignInStep;
  absentCounts?: boolean;
  /** Nothing is in the way any more after this step: the host takes the customer where they were going. */
  onArrived: (reason: SignUpPromptReason | undefined, lastStep: SignInStep) => void;
  /** The customer gave up on the way. */
  onClosed: () => void;
};

/** Leads a customer through sign-in, missing details and the proof of their number, then on to what they wanted. */
export class AfterSignIn extends React.Component<AfterSignInProps, { step: SignInStep }> {
  state = { step: this.props.firstStep ?? 'sign-up' };

  private goOn = () => {
    const { reason, absentCounts, onArrived, onClosed } = this.props;
    const { user } = store.getState();
    if (!user) return onClosed();
    const step = stepAfter(this.state.step, user, { absentCounts });
    if (step) this.setState({ step });
    else onArrived(reason, this.state.step);
  };

  render() {
    const Sheet = signInSheets[this.state.step];
    return Sheet ? (
      <Sheet key={this.state.step} promptedBy={this.props.reason} onDone={this.goOn} onClosed={this.props.onClosed} />
    ) : null;
  }
}
