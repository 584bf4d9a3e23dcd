import React from 'react';
import { Lifetime } from '@/core/lifetime/lifetime';
import { whenInterruptible } from '@/core/lifetime/under-way';
import { openMessageLink } from '@/core/messages/message-link';
import type { PushMessageData } from '@/core/model/message';
import { navigation } from '@/core/navigation';
import { opening } from '@/core/navigation/opening';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { push } from '@/platform/push';
import type { PushMessage } from '@/platform/push/contract';
import { Notification } from '@/ui/messages/notification';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { displayNotification } from './display-notification';

/** How a message came: while the app was open, or by a tap on its notification that brought back or started the app. */
export type Arrival = 'foreground' | 'opened' | 'initial';

export type MessageAction = 'show-sheet' | 'notify' | 'follow-route' | 'open-link' | 'nothing';

/** The one thing that a message does. */
export function actionOf(arrival: Arrival, { show_modal, route, link }: PushMessageData): MessageAction {
  if (show_modal === 'true' || (show_modal === '1' && arrival !== 'initial')) return 'show-sheet';
  if (arrival === 'foreground') return 'notify';
  if (route) return 'follow-route';
  return link ? 'open-link' : 'nothing';
}

const connector = connect((state: AppState) => ({ inKiosk: inKiosk(state) }));

type State = { showNotificationModal: boolean; notificationData: PushMessageData };

const noMessage: State = { showNotificationModal: false, notificationData: {} };

/** The menu opens the route: after the start that is under way, or else after a new one. */
function followRoute(arrival: Arrival, data: PushMessageData) {
  const message = { route: data.route as string, props: data.props as string };
  if (arrival === 'initial') opening.message.set(message);
  else whenInterruptible(() => navigation.restart({ ...message, redirect: true, openedFromNotification: true }));
}

/** Receives push messages for as long as the app runs; a kiosk takes none. */
class NotificationHandlerView extends React.Component<ConnectedProps<typeof connector>, State> {
  state = noMessage;
  private life = new Lifetime();

  componentDidMount() {
    if (this.props.inKiosk) return;
    this.life.add(push.onMessage((message) => this.receive('foreground', message)));
    this.life.add(push.onOpened((message) => this.receive('opened', message)));
    push.getInitialMessage().then(
      (message) => message && this.receive('initial', message),
      () => {},
    );
  }

  /** The device may turn out to be a kiosk only after the state was restored. */
  componentDidUpdate() {
    if (this.props.inKiosk) this.life.end();
  }

  componentWillUnmount() {
    this.life.end();
  }

  private receive(arrival: Arrival, { data = {}, isShown }: PushMessage) {
    if (this.life.ended) return;
    const action = actionOf(arrival, data);
    if (action === 'show-sheet') this.setState({ showNotificationModal: true, notificationData: data });
    else if (action === 'notify') {
      if (!isShown) displayNotification(data);
    } else if (action === 'follow-route') followRoute(arrival, data);
    else if (action === 'open-link') openMessageLink(data.link as string, this.hide);
    else this.hide();
  }

  private hide = () => this.setState(noMessage);

  render() {
    const { showNotificationModal, notificationData } = this.state;
    return showNotificationModal && <Notification data={notificationData} onClose={this.hide} />;
  }
}

export const NotificationHandler = connector(NotificationHandlerView);
