import type { PushMessageData } from '@/core/model/message';
import { notifications } from '@/platform/notifications';

const channel = { id: 'default', name: 'Default Channel' };

/** Shows a message as the device's own notification. A device that doesn't show it is nobody's business. */
export async function displayNotification({ message_title, message_body, message_image }: PushMessageData) {
  try {
    await notifications.createChannel(channel);
    await notifications.display({
      title: message_title,
      body: message_body,
      channel: channel.id,
      picture: message_image || undefined,
    });
  } catch {}
}
