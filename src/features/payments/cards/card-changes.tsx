import { Keyboard } from 'react-native';
import { Live } from '@/core/lifetime/live';
import type { Message } from '@/core/model/checkout-message';
import { cardNotAdded, cardNotRemoved, cardNotUpdated } from '@/core/payments/messages';
import type { CardChange } from '@/core/payments/saved-cards';
import { Busy } from '@/ui/form';
import { MessageModal } from '@/ui/sheet';

const kinds = {
  add: { warning: 'Add Card Error', message: cardNotAdded },
  update: { warning: 'Update Card Error', message: cardNotUpdated },
  default: { warning: 'Default Card Error', message: cardNotUpdated },
  remove: { warning: 'Remove Card Error', message: cardNotRemoved },
};

type Kind = keyof typeof kinds;

/** The one change to the customer's cards that a screen waits for, and what went wrong with it. */
export class CardChanges extends Live<{ busy?: Kind; message?: Message }> {
  constructor(draw: () => void) {
    super({}, draw);
  }

  async run(kind: Kind, step: () => Promise<CardChange>): Promise<CardChange> {
    if (this.get().busy) return { changed: false };
    Keyboard.dismiss();
    this.set({ busy: kind });
    const change = await step().catch((cause): CardChange => {
      console.warn(kinds[kind].warning, cause);
      return { changed: false, message: kinds[kind].message };
    });
    this.set({ busy: undefined, message: change.message });
    return change;
  }
}

export const isDone = ({ changed, message }: CardChange) => changed && !message;

/** Over a whole screen: it takes the touches while a change runs, and tells of a failure. */
export function ChangeCover({ changes }: { changes: CardChanges }) {
  const { busy, message } = changes.get();
  if (busy) return <Busy style={aboveSheets} />;
  return message && <MessageModal {...message} onClose={() => changes.set({ message: undefined })} />;
}

const aboveSheets = { zIndex: 1001 };
