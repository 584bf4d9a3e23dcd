import { Message, type MessageProps } from './message';

export type MessageModalProps = MessageProps & {
  /** Called when it was dragged shut; `onClose` where it is missing. */
  closeModal?: () => void;
  /** Only its buttons close it, and a drag where the host gave `closeModal` for it. */
  notCancelable?: boolean;
};

/** A message in a sheet from below. */
export const MessageModal = ({ closeModal, notCancelable = false, ...message }: MessageModalProps) => (
  <Message
    message={message}
    cancelable={!notCancelable}
    draggable={!notCancelable || Boolean(closeModal)}
    onDraggedShut={closeModal}
    themes={themes}
  />
);

const themes = { handle: ['content_modal,drag_icon'], panel: ['content_modal,content_container_modal'] };
