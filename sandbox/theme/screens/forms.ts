import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The fields of every form. */
export const forms: ThemePart = {
  config: { input_placeholder_color: '#85736F' },
  classes: {
    field_text: { color: colors.ink },
    field_label: { color: colors.inkSoft },
  },
  elements: {
    form_input: { input_text: ['field_text'], label_text: ['field_label'], character_count_text: ['field_label'] },
  },
};
