import React from 'react';
import { Lifetime } from '@/core/lifetime/lifetime';
import { holdRestarts } from '@/core/lifetime/under-way';
import type { ContactDetails } from '@/core/model/contact';
import type { SignInStep } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import type { SceneProps } from '@/core/navigation/scenes';
import { signedInId } from '@/core/session/customer';
import { missingStep } from '@/core/session/sign-in-first';
import { store } from '@/core/state/store';
import { CustomerDetailsModal } from './customer-details-modal';
import { VerifyMobileModal } from './number/verify-mobile-modal';
import { OnBoardingAlt } from './onboarding/on-boarding-alt';
import { SignUpModal } from './sheet/sign-up-modal';

type State = { step: SignInStep; contact?: ContactDetails };

/** Draws the steps of `signInFirst` one after the other, and answers when none is missing. */
export class PromptChain extends React.Component<SceneProps<'signUp'>, State> {
  state: State = { step: this.props.step };
  private life = new Lifetime();
  private customer = signedInId();

  componentDidMount() {
    this.life.add(holdRestarts());
    this.life.add(store.subscribe(this.followCustomer));
  }

  componentWillUnmount() {
    this.life.end();
  }

  private goOn(last: SignInStep, contact = this.state.contact) {
    const { user } = store.getState();
    // Only a guest's details pass without a customer.
    if (!user && this.props.step !== 'details') return this.leave();
    const step = missingStep(user, last, this.props);
    if (step) this.setState({ step, contact });
    else this.props.close({ last, contact });
  }

  /** Details and a number that one customer has begun to give mustn't be saved for another. */
  private followCustomer = () => {
    const before = this.customer;
    this.customer = signedInId();
    if (this.state.step !== 'sign-up' && before !== null && !sameId(before, this.customer)) this.leave();
  };

  private leave = () => this.props.close();

  render() {
    const { reason, by, contact, freeOrder, close } = this.props;
    const { step } = this.state;
    if (step === 'verification')
      return <VerifyMobileModal promptedBy={reason} onUserSignedIn={() => this.goOn(step)} closeModal={this.leave} />;
    // Only checkout hands the order's details over.
    const fromCheckout = contact !== undefined;
    if (step === 'details')
      return (
        <CustomerDetailsModal
          // What the order had before a sign-in was the guest's.
          customerDetails={this.props.step === 'details' ? contact : undefined}
          fromCheckout={fromCheckout}
          freeOrder={freeOrder}
          onSave={(entered) => this.goOn(step, entered)}
          onBack={() => close(false)}
          closeModal={this.leave}
        />
      );
    const signedIn = () => this.goOn('sign-up');
    if (by === 'sheet') return <SignUpModal promptedBy={reason} onUserSignedIn={signedIn} closeModal={this.leave} />;
    return <OnBoardingAlt completeOnboarding={signedIn} closeModal={this.leave} />;
  }
}
