import type { Id } from './id';

/** The data of a push message. All values travel as text; the inbox also gives `props` as a record. */
export type PushMessageData = {
  message_title?: string;
  message_body?: string;
  message_image?: string;
  /** "true": shown inside the app. "1": the same, unless its tap started the app. */
  show_modal?: string;
  /** A scene's key, or "dealModal" for a promotion. */
  route?: string;
  props?: string | PushTargets;
  link?: string;
  /** "1" or "true": the tall layout. */
  marketing?: string;
  message_confirm?: string;
  message_decline?: string | null;
};

/** What a message's route leads to. */
export type PushTargets = {
  payload_department_key?: Id | null;
  payload_product_key?: Id | null;
  payload_promotion_key?: Id | null;
};

export type InboxMessage = {
  title: string;
  message: string;
  /** Unix seconds. */
  time: number;
  data: PushMessageData;
};
