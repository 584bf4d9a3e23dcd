export type DeviceNotification = {
  title?: string;
  body?: string;
  /** Id of the Android channel that it goes to. */
  channel: string;
  /** Address of a picture; iOS shows it beside the text. */
  picture?: string;
};

export interface Notifications {
  /** Android's kind of notification, which people can silence in the settings. */
  createChannel(channel: { id: string; name: string }): Promise<void>;
  display(notification: DeviceNotification): Promise<void>;
}
