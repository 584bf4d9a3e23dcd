import type { PushMessageData } from '@/core/model/message';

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
