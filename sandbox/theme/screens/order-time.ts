import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The sheet that asks when an order is to be made. */
export const orderTime: ThemePart = {
  config: { checkout: { calendar: { theme: { todayTextColor: colors.red, arrowColor: colors.ink } } } },
  classes: { time_chosen: { backgroundColor: colors.red }, time_bar: { backgroundColor: colors.cream } },
  elements: {
    order_time_modal: {
      title_text: ['sheet_title'],
      description_text: ['sheet_text'],
      selected_date: { container: ['time_bar'] },
      time_list: { time: { container_selected: ['time_chosen'] } },
      calendar: { day_number: { container_selected: ['time_chosen'] } },
    },
  },
};
