import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The sets whose options have pictures. The others' tiles do without the empty box. */
const pictured = [211, 213, 271, 274];

const sizes = ['variation', 'variation_scrollable'];

const forEach = (groups: (string | number)[], element: string, classes: string[]) =>
  Object.fromEntries(groups.map((group) => [`${element}_${group}`, classes]));

/** The sheets in which a dish, or a half & half, is made one's own. */
export const dish: ThemePart = {
  config: {
    product: {
      // One under the other at a kiosk too, where only the last column has no margin.
      modifier_column: 1,
      modifier_brackets_cost: false,
      modifier_error_color: colors.red,
      loader_color: colors.red,
    },
  },
  classes: {
    dish_hidden: { display: 'none' },
    dish_shown: { display: 'flex' },
    dish_frame: { backgroundColor: colors.paper },
    dish_picture: { maxWidth: 560, alignSelf: 'center', borderBottomLeftRadius: 24, borderBottomRightRadius: 24 },
    dish_no_picture: { height: 720 },
    dish_corner_button: {
      borderWidth: 0,
      borderRadius: 16,
      backgroundColor: colors.paper,
      boxShadow: '0 1px 5px rgba(33,15,14,0.3)',
    },
    dish_soft_text: { color: colors.inkSoft },
    dish_tag: { backgroundColor: colors.lime },
    dish_no_gap: { height: 0 },
    dish_thumb: { display: 'flex', width: 56, height: 56, backgroundColor: colors.cream },
    dish_size: {
      alignItems: 'flex-start',
      flexBasis: 96,
      width: 'auto',
      minWidth: 104,
      borderWidth: 1.5,
      borderColor: colors.sand,
    },
    dish_size_in_strip: { flexBasis: 'auto', minWidth: 108 },
    dish_size_chosen: { borderColor: colors.ink, backgroundColor: colors.cream },
    dish_faint: { opacity: 0.4 },
    // The count, the name behind it, and the price below both.
    dish_counted: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
    dish_count: { fontSize: 16 },
    dish_counted_price: { width: '100%' },
    dish_step: {
      top: -13,
      width: 32,
      height: 32,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 16,
      backgroundColor: colors.sand,
    },
    dish_step_sign: { color: colors.ink },
    dish_edited: { backgroundColor: colors.red },
    dish_cover: { backgroundColor: 'rgba(255,253,249,0.6)' },
  },
  elements: {
    product_modal: {
      image: {
        container: ['dish_frame'],
        image: ['dish_picture'],
        container_alt: ['dish_hidden'],
        empty_container: ['dish_no_picture'],
      },
      close_button: { image: { container: ['dish_corner_button'] } },
      favourite_button: { image: { container: ['dish_corner_button'] } },
      description_text: ['dish_soft_text'],
      product_tags: { container: ['dish_shown'], tag_container: ['dish_tag'] },
      content: {
        quantity: { container: ['dish_hidden'], hidden: ['dish_no_gap'] },
        variations: {
          items: {
            item: {
              image_container: ['dish_hidden'],
              ...forEach(pictured, 'image_container', ['dish_thumb']),
              container_variation: ['dish_size'],
              container_variation_scrollable: ['dish_size', 'dish_size_in_strip'],
              ...forEach(sizes, 'container_selected', ['dish_size_chosen']),
              ...forEach(sizes, 'selected_icon_container', ['dish_hidden']),
              container_disabled_variation: ['dish_faint'],
            },
          },
        },
        modifiers: {
          header: { alt_subtitle_text: ['dish_hidden'] },
          items: {
            item: {
              image_null_container: ['dish_hidden'],
              text_container: ['dish_counted'],
              quantity_text: ['dish_count'],
              quantity_text_edited: ['dish_count'],
              info_container: ['dish_counted_price'],
              quantity_left_button_container: ['dish_step'],
              quantity_left_button_text: ['dish_step_sign'],
              selected_tab: ['dish_edited'],
              disabled_overlay: ['dish_cover'],
            },
          },
        },
      },
    },
  },
};
