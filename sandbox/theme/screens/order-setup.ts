import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The order type sheet, the stores as a list and on the map, and the addresses. */
export const orderSetup: ThemePart = {
  config: {
    order_type_modal: { site_name_text_type: 'text', search_placeholder_color: '#85736F' },
  },
  classes: {
    setup_chosen: { backgroundColor: colors.red },
    setup_ground: { backgroundColor: colors.cream },
    setup_paper: { backgroundColor: colors.paper },
    setup_link: { color: colors.red },
  },
  elements: {
    order_type_modal: {
      order_types: { item: { container: ['setup_ground'], container_selected: ['setup_chosen'] } },
      header: { quick_reorder: { container: ['setup_ground'] } },
      qr_prompt: { link_text: ['setup_link'] },
      site_list: {
        item: { container_selected: ['setup_ground'] },
        selected_store_bar: ['setup_chosen'],
        select_store: { container: ['setup_chosen'] },
        scroll_container: ['setup_paper'],
      },
    },
    map_store_selector_modal: { container: ['setup_ground'] },
    form_input: { data_source: { item: { container: ['setup_ground'], container_selected: ['setup_chosen'] } } },
  },
  assets: { mapMarker: 'map-pin', map_marker_border: 'map-pin-chosen' },
};
