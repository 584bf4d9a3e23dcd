import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The status levels, the sheet that celebrates a new one, and the challenges. */
export const status: ThemePart = {
  config: {
    app_icon: { keys: [1, 2, 3, 4].map((id) => ({ id, key: `level-${id}` })) },
    status_levels: {
      background: [colors.red, '#2F4A32', colors.ink, '#1F2A3C'],
      text: [colors.cream, colors.cream, '#F2D28B', colors.cream],
      button: ['#8A101B', '#263D29', '#35201E', '#2B3850'],
      buttonBorder: [colors.cream, colors.lime, '#F2D28B', colors.cream],
    },
  },
  classes: {
    levels_pattern: { opacity: 0.12 },
    unlocked_picture: { display: 'flex', top: 83, width: 72, height: 72 },
    challenge_open: { backgroundColor: colors.lime },
    unlocked_place: { marginBottom: 38 },
  },
  elements: {
    primary_container_bg: ['challenge_open'],
    status_levels: { background: { image: ['levels_pattern'] } },
    status_unlocked: { status: { image: { image: ['unlocked_picture'], container: ['unlocked_place'] } } },
  },
};
