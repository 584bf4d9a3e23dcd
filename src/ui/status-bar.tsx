import { StatusBar, type StatusBarStyle } from 'react-native';
import { configured } from '@/core/theme';
import { useGroundAbove } from './window';

type Props = {
  /** Whose look it is in the theme: "menu" reads "menu,status_bar,style" and "menu,status_bar,background". */
  of?: string;
  /** These hold over the theme's. On iOS the screen itself is the background. */
  barStyle?: StatusBarStyle;
  background?: string;
};

/** The look of the device's status bar for a screen. Nobody has to put back the one before. */
export function StatusBarLook({ of, barStyle, background }: Props) {
  const themes = <T,>(key: string, usual: T) => (of ? configured(`${of},status_bar,${key}`, usual) : usual);
  useGroundAbove(background ?? themes('background', '#fff'));
  return <StatusBar barStyle={barStyle ?? themes<StatusBarStyle>('style', 'dark-content')} />;
}
