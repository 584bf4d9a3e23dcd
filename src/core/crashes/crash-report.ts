import type { CartLine } from '@/core/model/cart';
import type { AppState, CustomerOrderOptions, Moment } from '@/core/state/app-state';
import { deviceTime } from '@/core/time/site-time';
import type { Device } from '@/platform/device/contract';

export type Crash = {
  id: string;
  error: unknown;
  fatal: boolean;
  scene: string;
  device: Device;
  state: AppState;
};

/** Large, of no use to whoever reads the report, or nobody's business. */
const leftOut = [
  'accessToken',
  'activeOrders',
  'appInstalled',
  'categoryRestrictions',
  'company',
  'customerOrderOptions',
  'dealModal',
  'hiddenHomescreenGroups',
  'loader',
  'menu',
  'mobileAuth',
  'openingHours',
  'productGroupModal',
  'promotions',
  'quickReordering',
  'savedCards',
  'sites',
  'storeInfoModal',
  'theme',
  'typeFromLastVisit',
  'upsells',
];

/** Whoever has one of the last two can act for the customer. */
const leftOutOfCustomer = ['cards', 'firebase_id', 'strava'];

const leftOutOfCart = [
  'category_id',
  'categoryID',
  'categoryName',
  'description',
  'image',
  'imageUri',
  'is_modifier',
  'max_selected',
  'min_selected',
  'modifiers',
  'option_set_id',
  'order',
  'on_by_default',
  'selectedVariation',
  'sites',
  'swapPrice',
  'tags',
  'variations',
];

const without = (record: object, keys: string[]) =>
  Object.fromEntries(Object.entries(record).filter(([key]) => !keys.includes(key)));

/** The setup of the order, without the customer's contact details and one-time card. */
const orderSetup = ({
  orderNotes,
  orderTime,
  orderTimeType,
  orderType,
  paymentType,
  selectedDeliveryDetails,
}: CustomerOrderOptions) => ({
  orderNotes,
  orderTime,
  orderTimeType,
  orderType,
  paymentType,
  selectedDeliveryDetails,
});

const timeText = (time: Moment | number | null) =>
  time === null ? null : deviceTime(typeof time === 'number' ? time * 1000 : time).format('DD/MM/YYYY h:mma');

const withoutExtras = (cart: CartLine[]) => cart.map((line) => line.map((entry) => without(entry, leftOutOfCart)));

function stateData(state: AppState) {
  const { orderItems, user } = state;
  const hasCart = orderItems.length > 0;
  return {
    state: {
      ...without(state, hasCart ? [...leftOut, 'orderItems'] : leftOut),
      user: user && without(user, leftOutOfCustomer),
      appLastOpened: timeText(state.appLastOpened),
      catalogLastUpdated: timeText(state.catalogLastUpdated),
      numberOfActiveOrders: state.activeOrders.length,
      ...orderSetup(state.customerOrderOptions),
    },
    orderItems: hasCart ? withoutExtras(orderItems) : undefined,
  };
}

function section(title: string, content: object) {
  const banner = `~~ ${title} ~~`;
  const row = '~'.repeat(banner.length);
  return `${row}\n${banner}\n${row}\n${JSON.stringify(content, null, 2)}`;
}

/** What the makers of the app get to read about a crash. */
export const crashReport = ({ id, error, fatal, scene, device, state }: Crash) =>
  [
    section('Core Data', {
      crashlog_ID: id,
      application_name: device.appName,
      app_version: device.appVersion,
      current_scene: scene,
      fatal,
      error: error ? String(error) : 'Error undefined, possible syntax issue',
    }),
    section('Device Data', {
      platform_os: device.platform,
      // Android counts its versions, iOS names them.
      platform_version: device.platform === 'android' ? Number(device.osVersion) : device.osVersion,
      device_brand: device.brand,
      device_id: device.modelId,
    }),
    section('State Data', stateData(state)),
  ].join('\n\n');
