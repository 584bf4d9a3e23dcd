import { colors, size } from '../palette';
import type { ThemePart } from '../part';

/** The page on which an order is followed, and the help with a delivery. */
export const orderStatus: ThemePart = {
  config: {
    uber_contact: '1800 975 707',
    order_status: { receipt_message: "We'll bring it over as soon as it's ready.", loader_color: colors.red },
  },
  classes: {
    status_bar_title: { fontSize: size.text + 2 },
    status_left_out: { display: 'none' },
    pill: { backgroundColor: colors.ink },
    pill_circle: { backgroundColor: colors.lime },
    pill_icon: { color: colors.ink },
    pill_text: { color: colors.cream },
    status_step: { backgroundColor: colors.sand },
    status_step_reached: { backgroundColor: colors.red },
  },
  elements: {
    order_status: {
      banner: {
        container: ['pill'],
        icon: { container: ['pill_circle'], icon: ['pill_icon'] },
        id_text: ['pill_text'],
        status_text: ['pill_text'],
      },
      title_text: ['status_bar_title'],
      nav_back_container: ['status_left_out'],
      status_info: {
        progress: {
          segment: ['status_step'],
          segment_current: ['status_step_reached'],
          segment_completed: ['status_step_reached'],
        },
      },
    },
  },
  assets: { order_complete: 'order-complete', 'map-marker': 'map-pin', 'driver-marker': 'driver' },
};
