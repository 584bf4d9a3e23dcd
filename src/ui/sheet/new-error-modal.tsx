import { themed } from '@/core/theme';
import { Notice, NoticeButton } from './notice';

export type NewErrorModalProps = {
  error: { title?: string | null; message?: string | null; secondary_button_text?: string | null };
  /** Called once, when the notice has faded. */
  onDismiss: () => void;
};

/** An error with one button, which dismisses it. */
export const NewErrorModal = ({ error, onDismiss }: NewErrorModalProps) => (
  <Notice
    title={error.title}
    message={error.message}
    titleStyle={themed('content_modal,title_text')}
    messageStyle={themed('content_modal,body_text')}
    cancelable
    onDismiss={onDismiss}
    buttons={(dismiss) => (
      <NoticeButton
        title={error.secondary_button_text}
        onPress={dismiss}
        style={themed('buttons,button_primary,button')}
        textStyle={themed('buttons,button_primary,text')}
      />
    )}
  />
);
