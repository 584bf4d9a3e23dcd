/*
 * Turns the card reader's state into at most one message and shows it in a modal, which stays away
 * once closed until the message changes or comes back.
 */
import { useState, useSyncExternalStore } from 'react';
import { type ReaderState, reader } from '@/core/kiosk/card-reader';
import { MessageModal } from '@/ui/sheet';

/**
 * The first match wins: a running update hides an error, and an error hides a search.
 */
function messageOf({ update, error, searching, reconnecting }: ReaderState, isAwaited: boolean) {
  if (update !== null) return { title: 'Updating Reader', body: 'Please wait while we update the reader.' };
  if (error) return { title: 'Error', body: error };
  if (searching || (reconnecting && isAwaited))
    return { title: 'Reconnecting to Reader', body: 'Please wait while we reconnect to the reader.' };
  return undefined;
}

/** Says why the card reader isn't ready. `isAwaited`: a customer is waiting to pay, so a short reconnection is shown too. */
export function ReaderMessage({ isAwaited = false }: { isAwaited?: boolean }) {
  const message = messageOf(useSyncExternalStore(reader.subscribe, reader.get), isAwaited);
  // The key gives a message with another body a fresh `isClosed`, so closing one error doesn't
  // hide the next.
  return message && <UntilClosed key={message.body} {...message} />;
}

function UntilClosed(message: { title: string; body: string }) {
  const [isClosed, setClosed] = useState(false);
  return !isClosed && <MessageModal {...message} notCancelable onClose={() => setClosed(true)} />;
}
