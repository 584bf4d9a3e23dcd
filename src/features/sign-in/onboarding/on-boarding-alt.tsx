import React from 'react';
import { Keyboard } from 'react-native';
import type { Dialling } from '@/core/contact/phone-number';
import { Lifetime } from '@/core/lifetime/lifetime';
import { holdRestarts } from '@/core/lifetime/under-way';
import { signOut } from '@/core/session/sign-in';
import { store } from '@/core/state/store';
import { isTruthy } from '@/core/theme';
import { CountryPicker } from '@/features/sign-in/number/country-picker';
import { NumberProof } from '@/features/sign-in/number/proof';
import { diallingAtStore } from '@/features/sign-in/number/selected-store';
import { forVisitor, type ProvenNumber } from '@/features/sign-in/number/steps';
import { SignUpModal } from '@/features/sign-in/sheet/sign-up-modal';
import type { SheetHandle } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';
import { CustomerSearchModal } from './customer-search-modal';
import { CustomerVerifyModal } from './customer-verify-modal';
import { Stage, slideTime } from './stage';
import { OnboardingStoreSelectorModal } from './store-selector';

type Props = {
  completeOnboarding: () => void;
  /** Given where it lies over another screen. There it can be closed, nothing is skipped and no store is chosen. */
  closeModal?: () => void;
};

type State = {
  step: 'number' | 'country' | 'sign-up' | 'store' | 'leaving';
  dialling: Dialling;
  proven?: ProvenNumber;
};

/** Leads from a phone number, through its code, to the sign-in that fits it, and at the first start to a store. */
export class OnBoardingAlt extends React.Component<Props, State> {
  state: State = { step: 'number', dialling: diallingAtStore() };
  private life = new Lifetime();
  private codeSheet = React.createRef<SheetHandle>();
  private proof = new NumberProof(
    forVisitor((proven) => this.onCustomerVerified(proven)),
    () => this.forceUpdate(),
  );

  componentDidMount() {
    this.life.add(holdRestarts());
    this.life.add(() => this.proof.end());
    if (store.getState().user) void signOut();
  }

  componentWillUnmount() {
    this.life.end();
  }

  private onCustomerVerified(proven: ProvenNumber) {
    const goOn = () => {
      this.proof.giveUp();
      this.setState({ step: 'sign-up', proven });
    };
    // There is no such sheet where the phone has read the code by itself.
    if (this.codeSheet.current) this.codeSheet.current.close(goOn);
    else goOn();
  }

  private toNumber = () => this.setState({ step: 'number', proven: undefined });

  private leave(afterwards: () => void) {
    if (this.state.step === 'leaving') return;
    Keyboard.dismiss();
    this.proof.giveUp();
    this.setState({ step: 'leaving' });
    this.life.after(slideTime, afterwards);
  }

  private afterSignUp = () => {
    const { closeModal, completeOnboarding } = this.props;
    if (closeModal) this.leave(completeOnboarding);
    else if (isTruthy('onboarding,hide_store_selection') || store.getState().sites.length === 1) {
      this.toNumber();
      completeOnboarding();
    } else this.setState({ step: 'store' });
  };

  private skipNumber = () => {
    this.proof.giveUp();
    this.afterSignUp();
  };

  render() {
    const { closeModal, completeOnboarding } = this.props;
    const { step, dialling, proven } = this.state;
    const { sentTo } = this.proof.state;
    const basicFlow = closeModal !== undefined;
    const forced = isTruthy('onboarding,force_signup');
    const asksNumber = (step === 'number' || step === 'country') && !sentTo;
    return (
      <Stage isLeaving={step === 'leaving'} onClose={closeModal && (() => this.leave(closeModal))}>
        <StatusBarLook of="onboarding" />
        {asksNumber && (
          <CustomerSearchModal
            proof={this.proof}
            dialling={dialling}
            openPicker={() => this.setState({ step: 'country' })}
            onSkip={basicFlow ? undefined : this.skipNumber}
          />
        )}
        {step === 'country' && (
          <CountryPicker onChoose={(chosen) => this.setState({ dialling: chosen })} onClosed={this.toNumber} />
        )}
        {sentTo && <CustomerVerifyModal ref={this.codeSheet} proof={this.proof} mobile={sentTo.stored} />}
        {step === 'sign-up' && (
          <SignUpModal
            proven={proven}
            onUserSignedIn={this.afterSignUp}
            onSkip={basicFlow || forced ? undefined : this.afterSignUp}
            closeModal={this.toNumber}
          />
        )}
        {step === 'store' && <OnboardingStoreSelectorModal onChosen={completeOnboarding} onClose={this.toNumber} />}
      </Stage>
    );
  }
}
