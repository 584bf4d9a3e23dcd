/*
 * Picks one notice per render from three sources, and closing it removes it from its source, so
 * that the next render reaches the one behind it. A closed alert is remembered in local state and
 * marked as seen in the store; the other two texts live on the order and are set to null there.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import type { CheckoutSession } from '@/core/checkout/checkout-session';
import { changeOrderType, changeTime } from '@/core/checkout/customer-changes';
import type { Message } from '@/core/model/checkout-message';
import type { SiteAlert } from '@/core/model/company';
import type { Id } from '@/core/model/id';
import { setSeenAlerts } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { dueAlerts } from '@/core/time/due-alerts';
import { AlertModal, MessageModal } from '@/ui/sheet';

/**
 * Message types whose confirmation goes on to a change of the order; with another type, or none,
 * confirming only closes.
 */
const leadsTo = { order_time_adjusted: changeTime, details_required: changeOrderType };

function Notice({ message, session, onClose }: { message: Message; session: CheckoutSession; onClose: () => void }) {
  const { type, ...texts } = message;
  const next = type && leadsTo[type];
  const confirm = () => {
    // Closing comes first because it sets the order's text to null; done later, it could wipe a
    // message that the next step has set.
    onClose();
    if (next) void next(session);
  };
  return <MessageModal {...texts} onClose={onClose} onConfirmAction={confirm} />;
}

/** What the customer is told, one thing after the other: the brand's alerts, lines that went, then the order's message. */
export function Notices({ session, onGiveUp }: { session: CheckoutSession; onGiveUp: () => void }) {
  const { order, figures } = session;
  const { stage, alerts, linesRemoved, message } = order.get();
  const seen = useSelector((state: AppState) => state.seenAlerts);
  const [closed, setClosed] = useState<Id[]>([]);

  const due = dueAlerts(alerts, { type: 'alert_on_cart_load', siteId: figures?.context.site.id ?? null, seen });
  // Alerts closed here are skipped whatever `dueAlerts` makes of the seen list.
  const alert = stage === 'shown' && due.find(({ id }) => !closed.includes(id));
  const closeAlert = ({ id }: SiteAlert) => {
    setClosed([...closed, id]);
    store.dispatch(setSeenAlerts({ id, timestamp: new Date() }));
  };
  if (alert) {
    return (
      <AlertModal
        key={alert.id}
        title={alert.name}
        body={alert.message}
        image={alert.image}
        primaryButtonText={alert.button_text || 'Continue'}
        onClose={() => closeAlert(alert)}
      />
    );
  }

  const shown = linesRemoved ?? message;
  const close = () => {
    // A failed stage gives up before either text is touched. Removed lines are cleared alone, so a
    // waiting message still gets its turn.
    if (stage === 'failed') onGiveUp();
    else if (linesRemoved) order.set({ linesRemoved: null });
    else order.set({ message: null });
  };
  return shown && <Notice key={shown.title} message={shown} session={session} onClose={close} />;
}
