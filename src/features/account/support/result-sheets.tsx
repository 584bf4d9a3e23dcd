/*
 * Two sheets that tell how sending a support message ended. Each passes its fixed title and button
 * with the given text to `Message`, and the owner decides when to show it and what closing does.
 */
import { StyleSheet } from 'react-native';
import { themed } from '@/core/theme';
import { Message } from '@/ui/sheet/message';

type Props = { message: string; onClose: () => void };

export const SupportSuccessModal = ({ message, onClose }: Props) => (
  <Message
    message={{ title: 'Message sent', body: message, primaryButtonText: 'Back home', onClose }}
    titleStyle={themed(['content_modal,title_text', 'support_succes_modal,title_text'], styles.title)}
    bodyStyle={themed(['content_modal,body_text', 'support_succes_modal,body_text'], styles.body)}
  />
);

/**
 * Unlike the success sheet, this one uses the local styles directly and doesn't consult the theme.
 */
export const SupportErrorModal = ({ message, onClose }: Props) => (
  <Message
    message={{ title: 'Message failed to send', body: message, primaryButtonText: 'Close', onClose }}
    titleStyle={styles.title}
    bodyStyle={styles.body}
  />
);

const styles = StyleSheet.create({ title: { fontSize: 16 }, body: { fontSize: 14, color: 'rgba(0,0,0,0.75)' } });
