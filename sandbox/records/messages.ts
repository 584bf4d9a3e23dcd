/*
 * Makes the inbox out of a fixed list of messages, each told by its age in hours. inbox drops the
 * personal ones for a guest, turns each age into a unix time before `now`, and repeats title and
 * text inside `data`, where the push message keeps them. Nothing is sorted, so the list itself has
 * to stay newest first.
 */
import type { InboxMessage, PushMessageData } from '@/core/model/message';
import { ids } from '../menu';
import type { PictureAddress } from '../picture-address';

const hour = 60 * 60;

type Message = Pick<InboxMessage, 'title' | 'message'> & {
  /**
   * Taken from `now` in seconds: 3 hours makes 10,800 seconds before it.
   */
  hoursAgo: number;
  /** Only for the signed-in customer. */
  personal?: boolean;
  data: PushMessageData;
};

/**
 * The last entry names the promotion `coins-coffee` and its price of 600 coins. Both are written
 * by hand here, so a new id or price in the promotions has to be copied over.
 */
const messages = (picture: PictureAddress): Message[] => [
  {
    title: 'Meet the hot honey salami',
    message: 'Calabrian salami, stracciatella, chilli honey. Out of the fire today.',
    hoursAgo: 3,
    data: {
      message_image: picture('hot-honey'),
      route: 'productItems',
      props: { payload_department_key: ids.categories.pizza, payload_product_key: ids.hotHoney },
      message_confirm: 'Show me',
      message_decline: 'Not today',
    },
  },
  {
    title: 'Two large pizzas, $52',
    message: 'One for now, one for the fridge.',
    hoursAgo: 50,
    data: {
      message_image: picture('pepperoni'),
      marketing: '1',
      route: 'promotions',
      props: { payload_department_key: ids.categories.pizza },
      message_confirm: 'See the offers',
    },
  },
  {
    title: 'Your coins are waiting',
    message: 'A coffee costs 600 of them. Come and get it.',
    hoursAgo: 9 * 24,
    personal: true,
    data: {
      message_image: picture('coin'),
      route: 'dealModal',
      props: { payload_promotion_key: 'coins-coffee' },
      message_confirm: 'See the reward',
    },
  },
];

/** Newest first, told as so long before `now` (unix seconds). */
export const inbox = (picture: PictureAddress, now: number, signedIn: boolean): InboxMessage[] =>
  messages(picture)
    .filter(({ personal }) => signedIn || !personal)
    .map(({ title, message, hoursAgo, data }) => ({
      title,
      message,
      time: now - hoursAgo * hour,
      data: { message_title: title, message_body: message, ...data },
    }));
