import { colors, size } from '../palette';
import type { ThemePart } from '../part';

/** The sheets that come up from below, and the message cards. */
export const contentModal: ThemePart = {
  classes: {
    sheet: { backgroundColor: colors.paper, borderTopLeftRadius: 35, borderTopRightRadius: 35 },
    sheet_shade: { backgroundColor: 'rgba(33,15,14,0.45)' },
    sheet_handle: { backgroundColor: colors.sand },
    sheet_title: { color: colors.ink, fontSize: size.title, lineHeight: 30 },
    sheet_text: { color: colors.inkSoft, fontSize: size.text, lineHeight: 24 },
    sheet_link: { color: colors.ink },
  },
  elements: {
    content_modal: {
      modal_background: ['sheet_shade'],
      content_container_modal: ['sheet'],
      drag_icon: ['sheet_handle'],
      title_text: ['sheet_title'],
      body_text: ['sheet_text'],
      cancel_text: ['sheet_link'],
    },
  },
};
