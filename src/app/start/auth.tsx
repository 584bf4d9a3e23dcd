import React from 'react';
import { Ground } from '@/app/first-screen/ground';
import { Home } from '@/app/first-screen/home';
import { KioskHome, OnBoardingAlt } from '@/app/first-screen/loaded-later';
import { KioskOffer, MessagePrompt, UpdatePrompt } from '@/app/first-screen/prompts';
import { installCrashHandlers } from '@/core/crashes/exception-handler';
import { readerKey } from '@/core/kiosk/paired-reader';
import { forgetKioskCustomer } from '@/core/kiosk/session';
import { Lifetime } from '@/core/lifetime/lifetime';
import { navigation } from '@/core/navigation';
import { opening } from '@/core/navigation/opening';
import type { StartProps } from '@/core/navigation/scenes';
import { registerForMessages } from '@/core/session/messages';
import { saveMenu, setShowMenu, updateKioskEnabled } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { push } from '@/platform/push';
import { deviceStorage } from '@/platform/storage';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { initialiseFacebook } from './facebook';
import { type FirstScreen, firstScreen } from './first-screen';
import { getAndroidPermissions } from './kiosk-checks';
import { completeOnboarding } from './onboarding';
import { restoreState } from './restore';
import { followReturns, noteOpening } from './resume';
import { runStart } from './run';
import { atFirst, type Show, type StartMessage, type StartState } from './state';

const connector = connect((state: AppState) => ({ appInstalled: state.appInstalled, inKiosk: inKiosk(state) }), {
  saveMenu,
  setShowMenu,
  setKioskEnabled: updateKioskEnabled,
});
type Props = ConnectedProps<typeof connector> & StartProps;

const apology: StartMessage = {
  title: 'Oops! \u{1F62C}',
  body: 'Sorry for any inconvenience, but something went wrong.\n\nThe app has been restarted, and we have been alerted of the issue.',
  button: 'Tap Here To Continue',
};

/** The first scene: it runs the start, and shows how that ends. */
class AuthScene extends React.PureComponent<Props, StartState> {
  state: StartState = {
    ...atFirst,
    message: this.props.crashlogReset ? apology : null,
    stage: this.props.hasFailed ? 'failed' : 'loading',
  };
  private life = new Lifetime();
  private run = new Lifetime();
  private show: Show = (change) => this.setState(change as StartState);

  componentDidMount() {
    const { route, props } = this.props;
    if (route) opening.message.set({ route, props });
    initialiseFacebook().catch((cause) => console.warn('The Facebook SDK did not start', cause));
    restoreState();
    this.life.add(followReturns(this.startAgain));
    noteOpening(new Date());
    if (!this.props.hasFailed) this.initialiseApp();
    installCrashHandlers();
    push.getToken().catch(() => {});
  }

  componentWillUnmount() {
    this.run.end();
    this.life.end();
  }

  /** Begins a run of the start, and ends the one before. */
  private initialiseApp = ({ appUpdateDismissed = false, isHomeOpen = false } = {}) => {
    this.run.end();
    const life = new Lifetime();
    this.run = life;
    // The props still lag behind what was restored.
    if (inKiosk()) forgetKioskCustomer();
    if (inKiosk() && this.props.redirect) {
      this.setState({ stage: 'loaded', appStatus: null, isReaderConnected: true });
      return;
    }
    this.setState(({ stage }) => ({ appStatus: null, stage: stage === 'failed' ? 'loading' : stage }));
    void runStart({ life, appUpdateDismissed, isHomeOpen, show: (change) => life.ended || this.show(change) });
  };

  private retry = () => {
    // The menu that couldn't be drawn may have come once more, by a request from before the crash.
    if (this.props.hasFailed) this.props.saveMenu([]);
    this.initialiseApp();
  };

  private startAgain = () => {
    const { appInstalled, inKiosk } = this.props;
    const isHomeOpen = this.state.stage === 'loaded' && appInstalled && !inKiosk;
    if (navigation.inFront() === 'auth') this.initialiseApp({ isHomeOpen });
    else navigation.restart();
  };

  private completeOnboarding = () => completeOnboarding(this.show);

  private closeGift = () => {
    this.setState({ unlockedPromotion: null });
    this.life.after(2000, registerForMessages);
  };

  private navigateToMenu = (later?: unknown) => {
    const open = () => this.props.setShowMenu(true);
    if (later) this.life.after(500, open);
    else open();
  };

  private onConfirmKioskMode = () => {
    this.setState({ showKioskModal: false });
    this.life.after(10, () => {
      deviceStorage.remove(readerKey);
      this.props.setKioskEnabled(true);
      this.completeOnboarding();
      void getAndroidPermissions(this.show);
    });
  };

  private onCancelKioskMode = () => {
    this.setState({ showKioskModal: false });
    this.props.setKioskEnabled(false);
  };

  /** Behind it a kiosk has nothing but the customers' onboarding, so there it comes back. */
  private putKioskOfferAside = () => {
    this.setState({ showKioskModal: false });
    if (this.props.inKiosk) this.life.after(10, () => this.setState({ showKioskModal: true }));
  };

  render() {
    const { appInstalled, inKiosk, openedFromNotification } = this.props;
    const { appStatus, message, showKioskModal } = this.state;
    const screen = firstScreen({ ...this.state, appInstalled, inKiosk, openedFromNotification });
    if (screen === 'nothing') return null;
    if (screen === 'ground') return <Ground />;
    if (screen === 'update-notice' && appStatus)
      return <UpdatePrompt notice={appStatus} onDismiss={() => this.initialiseApp({ appUpdateDismissed: true })} />;
    return (
      <>
        {this.renderPage(screen)}
        {screen === 'onboarding' && showKioskModal && !message && (
          <KioskOffer
            onConfirm={this.onConfirmKioskMode}
            onCancel={this.onCancelKioskMode}
            onClose={this.putKioskOfferAside}
          />
        )}
        {message && <MessagePrompt message={message} onClose={() => this.setState({ message: null })} />}
      </>
    );
  }

  private renderPage(screen: FirstScreen) {
    if (screen === 'kiosk-home') return <KioskHome />;
    if (screen === 'onboarding') return <OnBoardingAlt completeOnboarding={this.completeOnboarding} />;
    return (
      <Home start={this.state} navigateToMenu={this.navigateToMenu} retry={this.retry} closeGift={this.closeGift} />
    );
  }
}

export const Auth = connector(AuthScene);
