import { colors } from '../palette';
import type { ThemePart } from '../part';

export const loading: ThemePart = {
  config: {
    custom_loading_animation: false,
    loading_image: { animation: 'fadeInOut', duration: 1600, loop: true, easing: 'ease-in-out' },
    loading_screen: { loader_color: colors.red },
  },
  classes: {
    loading_ground: { backgroundColor: colors.cream },
    loading_logo: { width: 180, height: 46 },
  },
  elements: {
    loading_screen: { container: ['loading_ground'], image: ['loading_logo'] },
  },
  assets: { loading_image: 'logo' },
};
