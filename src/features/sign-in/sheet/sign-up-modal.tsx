/*
 * Leads a customer through signing in, creating an account or resetting a password, one view at a
 * time inside a single sheet. Views report presses, run() carries out the matching step and turns
 * its outcome into state, and show() changes the view. Success isn't read from the outcome: a
 * subscription to the store notices the new customer, records the proven number and closes the
 * sheet.
 */
import React from 'react';
import { Keyboard } from 'react-native';
import { kioskSession } from '@/core/kiosk/session';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { SignUpPromptReason } from '@/core/model/customer';
import { signOut } from '@/core/session/sign-in';
import { setVerifiedNumber } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { SkipBar, signUpThemes } from '@/features/sign-in/blocks';
import { type ProvenNumber, recordProof } from '@/features/sign-in/number/steps';
import type { Provider } from '@/platform/auth/contract';
import { OnBack } from '@/ui/back';
import { easeNextLayout } from '@/ui/motion/layout';
import { MessageModal, Sheet, type SheetHandle } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';
import { CreateAccountView } from './create-account-view';
import { ForgotPasswordView } from './forgot-password-view';
import { offerAfterProof, offerForReason, passwordOnly } from './offer';
import { SignInView } from './sign-in-view';
import { createAccount, type Failure, logIn, type Outcome, sendResetEmail, socialLogin } from './ways-in';

type Props = {
  /**
   * Shapes the offer only where no number was proven, as proven takes precedence.
   */
  promptedBy?: SignUpPromptReason;
  /** In onboarding, where the number came first. */
  proven?: ProvenNumber;
  /** Called once, when the sheet has gone. */
  onUserSignedIn: () => void;
  closeModal: () => void;
  /** Without it signing up can't be skipped. */
  onSkip?: () => void;
};

type State = {
  /**
   * 'password' is the sign-in view with the password as its only way in, and 'reset-sent' is the
   * forgotten-password view showing its confirmation.
   */
  view: 'sign-in' | 'password' | 'forgot-password' | 'reset-sent' | 'create-account';
  /** The button whose step is running. */
  busy: 'form' | Provider | null;
  failure: Failure | null;
  showFacebookEmailError: boolean;
  /** Whoever forgot their password needn't type their address again. */
  email: string;
};

/** The sheet in which a customer signs in or creates an account. It is done when the store has them. */
export class SignUpModal extends React.Component<Props, State> {
  state: State = {
    view: 'sign-in',
    busy: null,
    failure: null,
    showFacebookEmailError: false,
    email: this.props.proven?.customer?.email ?? '',
  };
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();
  /**
   * Kept outside the state because setState may take effect later: two quick presses could both
   * still see busy as null.
   */
  private isRunning = false;
  private finishing?: Promise<void>;

  componentDidMount() {
    // Starts from whoever is in the store on opening, so only a later change of customer finishes
    // the sheet.
    let { user: before } = store.getState();
    const followCustomer = () => {
      const { user } = store.getState();
      const isNew = user !== before;
      // Updated before the early return, so that a sign-out is remembered too and unrelated store
      // changes don't count as a new customer.
      before = user;
      if (!isNew || !user) return;
      // Further changes to the customer's record may arrive while finish() runs, and the kept
      // promise stops it from starting twice. A customer without an email address is signed out
      // again and the sheet stays open.
      if (user.email) this.finishing ??= this.finish();
      else void signOut();
    };
    this.life.add(store.subscribe(followCustomer));
  }

  /** The customer's record tells the next step whether their number is still to be proven. */
  private async finish() {
    await recordProof(this.props.proven);
    this.sheet.current?.close(this.props.onUserSignedIn);
  }

  componentWillUnmount() {
    this.life.end();
    // However the sheet goes away, the verified number is cleared from the store with it.
    store.dispatch(setVerifiedNumber(null));
  }

  /**
   * Drops the old failure, so that a refused login isn't shown on the next form. It also clears
   * busy, which run() leaves set when it hands over to afterwards.
   */
  private show = (view: State['view']) => {
    easeNextLayout();
    this.setState({ view, failure: null, busy: null });
  };

  /** One step at a time. Where it signs somebody in, the sheet stays busy while it leaves. */
  private async run(busy: State['busy'], step: () => Promise<Outcome | 'no-email'>, afterwards?: () => void) {
    if (this.isRunning || this.sheet.current?.closing) return;
    this.isRunning = true;
    Keyboard.dismiss();
    this.setState({ busy, failure: null });
    // Taken before the step begins, so that afterwards it still tells whether the session in which
    // the button was pressed has ended.
    const session = kioskSession();
    const outcome = await step();
    this.isRunning = false;
    if (outcome === 'done' && afterwards) return afterwards();
    // The kiosk has gone home meanwhile, and the next customer would order on this account.
    if (outcome === 'done') return void (session.ended && signOut());
    // An outcome that is a string carries no text to show. Anything else is the failure itself,
    // and 'no-email' opens its own message instead.
    const failure = typeof outcome === 'string' ? null : outcome;
    this.setState({ busy: null, failure, showFacebookEmailError: outcome === 'no-email' });
  }

  private get offer() {
    const { promptedBy, proven } = this.props;
    return proven ? offerAfterProof(proven.customer) : offerForReason(promptedBy);
  }

  private back = () => {
    const { view } = this.state;
    const isResetting = view === 'forgot-password' || view === 'reset-sent';
    // After a proven number that nobody is known by, the offer has no password, so the reset view
    // can only have been reached through 'password' and goes back there. In other cases it returns
    // to 'sign-in'.
    this.show(isResetting && !this.offer.password ? 'password' : 'sign-in');
  };

  /** It does what the view's arrow does: closing the sheet would cost a number that was proven. */
  private onBackKey = () => {
    // While a step is running the key leaves the view as it is.
    if (!this.state.busy) this.back();
    return false;
  };

  render() {
    const { closeModal, onSkip } = this.props;
    const { view, busy, showFacebookEmailError } = this.state;
    const isFirstView = view === 'sign-in';
    // On the first view the sheet has its plain close button. On later ones the function given in
    // its place leads back a view.
    return (
      <>
        <StatusBarLook of="signup_modal" />
        <Sheet
          ref={this.sheet}
          busy={busy !== null}
          closeButton={isFirstView || this.back}
          themes={signUpThemes}
          onClosed={closeModal}
        >
          {this.renderView()}
          {!isFirstView && <OnBack leave={this.onBackKey} />}
          {isFirstView && onSkip && <SkipBar onPress={() => this.sheet.current?.close(onSkip)} />}
        </Sheet>
        {showFacebookEmailError && (
          <MessageModal
            title="Login Failed"
            body="Email address is required to login with Facebook"
            onClose={() => this.setState({ showFacebookEmailError: false })}
          />
        )}
      </>
    );
  }

  /**
   * The proven number goes along with a new account and a provider's login, but not with a
   * password login, which leaves it to finish() to record.
   */
  private renderView() {
    const { proven } = this.props;
    const { view, busy, failure, email } = this.state;
    const form = { busy: busy === 'form', failure, onBack: this.back };
    if (view === 'create-account')
      return (
        <CreateAccountView
          {...form}
          proven={proven}
          onSubmit={(account) => this.run('form', () => createAccount(account, proven))}
        />
      );
    if (view !== 'sign-in' && view !== 'password')
      return (
        <ForgotPasswordView
          {...form}
          email={email}
          resetEmailSent={view === 'reset-sent'}
          onSubmit={(address) =>
            this.run(
              'form',
              () => sendResetEmail(address),
              () => this.show('reset-sent'),
            )
          }
        />
      );
    return (
      <SignInView
        offer={view === 'password' ? passwordOnly : this.offer}
        email={email}
        busy={busy}
        failure={failure}
        logIn={(email, password) => this.run('form', () => logIn(email, password))}
        socialLogin={(provider) => this.run(provider, () => socialLogin(provider, proven))}
        onForgotPassword={(typed) => {
          // The address is stored before the view changes, as the reset form takes its starting
          // value from it.
          this.setState({ email: typed });
          this.show('forgot-password');
        }}
        onCreateAccount={() => this.show('create-account')}
        onUsePassword={() => this.show('password')}
      />
    );
  }
}
