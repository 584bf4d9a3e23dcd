import { StyleSheet } from 'react-native';
import type { AppStatus } from '@/core/model/company';
import { Notice, NoticeButton } from './notice';
import { NoticePicture } from './notice-picture';

export type ErrorModalProps = {
  /** Its `action` is there where it has something to open. */
  error: AppStatus & { action?: unknown };
  /** Pressing the action button; the notice stays. */
  onClose?: () => void;
  /** Called once, when the notice has faded. */
  onDismiss?: () => void;
};

/** The notice of the start, such as a prompt to update the app. One that is required stays. */
export function ErrorModal({ error, onClose, onDismiss }: ErrorModalProps) {
  const dismissable = error.required === false;
  return (
    <Notice
      title={error.title}
      message={error.message}
      picture={error.image ? <NoticePicture uri={error.image} /> : null}
      cancelable={dismissable}
      onDismiss={onDismiss}
      buttons={(dismiss) => (
        <>
          {Boolean(error.action) && <NoticeButton title={error.button_text} onPress={onClose} />}
          {dismissable && (
            <NoticeButton
              title={error.secondary_button_text}
              onPress={dismiss}
              style={Boolean(error.action) && styles.quiet}
              textStyle={Boolean(error.action) && styles.quietText}
            />
          )}
        </>
      )}
    />
  );
}

const styles = StyleSheet.create({
  quiet: { marginTop: 5, marginBottom: -20, backgroundColor: 'transparent' },
  quietText: { color: '#717171' },
});
