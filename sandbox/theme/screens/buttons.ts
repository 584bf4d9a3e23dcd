import { colors, size } from '../palette';
import type { ThemePart } from '../part';

export const buttons: ThemePart = {
  config: {
    button_primary_loader_color: colors.cream,
    button_primary_disabled_loader_color: colors.inkSoft,
    button_secondary_loader_color: colors.ink,
    button_secondary_disabled_loader_color: colors.inkSoft,
  },
  classes: {
    button: { height: 54, borderRadius: 27, shadowOpacity: 0, elevation: 0 },
    button_tall: { height: 72, borderRadius: 36 },
    button_red: { backgroundColor: colors.red },
    button_sand: { backgroundColor: colors.sand },
    button_text: { fontSize: size.text },
    button_text_large: { fontSize: size.title, lineHeight: 30 },
    button_cost_large: { fontSize: 18 },
    button_text_cream: { color: colors.cream },
    button_text_ink: { color: colors.ink },
    button_text_faint: { color: colors.inkSoft },
    button_badge: { backgroundColor: 'rgba(33,15,14,0.2)' },
  },
  elements: {
    kiosk: {
      buttons: {
        button_primary: {
          button: ['button', 'button_tall', 'button_red'],
          text: ['button_text_large', 'button_text_cream'],
          cost_text: ['button_cost_large', 'button_text_cream'],
        },
        button_primary_disabled: {
          button: ['button', 'button_tall', 'button_sand'],
          text: ['button_text_large', 'button_text_faint'],
        },
      },
    },
    buttons: {
      button_primary: {
        button: ['button', 'button_red'],
        text: ['button_text', 'button_text_cream'],
        cost_background: ['button_badge'],
        cost_text: ['button_text_cream'],
      },
      button_primary_disabled: {
        button: ['button', 'button_sand'],
        text: ['button_text', 'button_text_faint'],
        cost_text: ['button_text_faint'],
      },
      button_secondary: {
        button: ['button', 'button_sand'],
        text: ['button_text', 'button_text_ink'],
      },
      button_secondary_disabled: {
        button: ['button', 'button_sand'],
        text: ['button_text', 'button_text_faint'],
      },
      button_link: { text: ['button_text_ink'] },
      button_link_disabled: { text: ['button_text_faint'] },
    },
  },
};
