import type React from 'react';
import type { StartMessage, UpdateNotice } from '@/app/start/state';
import { loadedLater } from '@/ui/loaded-later';

type Sheets = typeof import('@/ui/sheet');

const sheet = <Key extends 'AlertModal' | 'ErrorModal' | 'MessageModal'>(key: Key) =>
  loadedLater(async () => (await import('@/ui/sheet'))[key] as React.ComponentType<React.ComponentProps<Sheets[Key]>>);

const AlertModal = sheet('AlertModal');
const ErrorModal = sheet('ErrorModal');
const MessageModal = sheet('MessageModal');

export const UpdatePrompt = ({ notice, onDismiss }: { notice: UpdateNotice; onDismiss: () => void }) => (
  <ErrorModal error={notice} onClose={notice.action} onDismiss={onDismiss} />
);

export const MessagePrompt = ({ message, onClose }: { message: StartMessage; onClose: () => void }) => (
  <MessageModal
    title={message.title}
    body={message.body}
    primaryButtonText={message.button || 'OK'}
    onClose={onClose}
  />
);

type KioskOfferProps = { onConfirm: () => void; onCancel: () => void; onClose: () => void };

export const KioskOffer = ({ onConfirm, onCancel, onClose }: KioskOfferProps) => (
  <AlertModal
    title="Enable Kiosk Mode?"
    body="Are you sure you want to enable Kiosk Mode?"
    primaryButtonText="Yes"
    showCancelButton
    cancelButtonText="No"
    onConfirmAction={onConfirm}
    onCancel={onCancel}
    onClose={onClose}
  />
);
