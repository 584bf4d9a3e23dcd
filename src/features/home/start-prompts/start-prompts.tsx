import React from 'react';
import { siteAlerts } from '@/core/catalogue/alerts';
import { Lifetime } from '@/core/lifetime/lifetime';
import { hasId, type Id } from '@/core/model/id';
import { navigation } from '@/core/navigation';
import { announces, lacksCard, nextPrompt } from '@/core/navigation/start-prompts';
import { setSeenAlerts, setWalkthrough } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { dueAlerts } from '@/core/time/due-alerts';
import { AskInView } from '@/ui/ask-in-view';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { AlertModal } from '@/ui/sheet';
import { WhatsNewModal } from '@/ui/whats-new/whats-new-modal';

const connector = connect(
  ({ user, walkthrough, userHasSeenNewFeatures, seenAlerts, selectedStore }: AppState) => ({
    user,
    walkthrough,
    userHasSeenNewFeatures,
    seenAlerts,
    selectedStore,
  }),
  { setWalkthrough, setSeenAlerts },
);

export type StartPromptsProps = {
  /** The tabbed home asks for the date of birth too, and asks nothing where it has announcements to make. */
  isTabbed?: boolean;
  /** What waits until the customer has seen all that is due. */
  children?: React.ReactNode;
};

type Props = ConnectedProps<typeof connector> & StartPromptsProps;

type State = { asksBirthday: boolean; closedAlerts: Id[] };

/** What a home tells and asks by itself, one after the other. */
class Prompts extends React.Component<Props, State> {
  state: State = { asksBirthday: false, closedAlerts: [] };
  private life = new Lifetime();

  componentDidMount() {
    this.life.add(siteAlerts.subscribe(() => this.forceUpdate()));
    if (this.props.isTabbed && announces()) return;
    if (nextPrompt(this.props) === 'card') void this.askForCard();
    else this.askForBirthday();
  }

  componentWillUnmount() {
    this.life.end();
  }

  private askForCard = async () => {
    await navigation.ask('addCard', { condensedStyle: true });
    if (this.life.ended) return;
    if (!store.getState().walkthrough.includes('addPaymentMethod')) this.props.setWalkthrough('addPaymentMethod');
    this.askForBirthday();
  };

  private askForBirthday = () => this.setState({ asksBirthday: this.props.isTabbed === true });

  private showBirthday = async () => {
    await navigation.ask('birthday', {});
    this.setState({ asksBirthday: false });
  };

  private afterWhatsNew = () => {
    if (lacksCard(this.props)) void this.askForCard();
  };

  private dueAlerts() {
    const { selectedStore, seenAlerts } = this.props;
    const due = dueAlerts(siteAlerts.get(), { type: 'alert_on_load', siteId: selectedStore, seen: seenAlerts });
    return due.filter(({ id }) => !hasId(this.state.closedAlerts, id));
  }

  private closeAlert = (id: Id) => {
    this.setState(({ closedAlerts }) => ({ closedAlerts: [...closedAlerts, id] }));
    this.props.setSeenAlerts({ id, timestamp: new Date() });
  };

  render() {
    const alerts = this.dueAlerts();
    const next = nextPrompt(this.props, { alerts, asksBirthday: this.state.asksBirthday });
    return (
      <>
        {next === 'birthday' && <AskInView ask={this.showBirthday} />}
        {next === 'alerts' &&
          alerts.map(({ id, name, message, image, button_text }) => (
            <AlertModal
              key={id}
              title={name}
              body={message}
              image={image}
              primaryButtonText={button_text || 'Continue'}
              onClose={() => this.closeAlert(id)}
            />
          ))}
        {next === null && this.props.children}
        {announces() && <WhatsNewModal onClose={this.afterWhatsNew} />}
      </>
    );
  }
}

export const StartPrompts = connector(Prompts);
