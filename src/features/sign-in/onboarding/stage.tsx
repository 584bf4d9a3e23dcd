import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { inKiosk } from '@/core/state/in-kiosk';
import { themed, themeImage } from '@/core/theme';
import { useCovering } from '@/ui/covering';
import { colours, radius, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Picture } from '@/ui/picture';
import { statusBarHeight } from '@/ui/screen-edges';
import { ModalCloseButton } from '@/ui/sheet';

/** Milliseconds in which it comes over another screen, and goes. */
export const slideTime = 300;

type Props = { isLeaving: boolean; onClose?: () => void; children: ReactNode };

/** The brand's picture on which the steps stand. With `onClose` it slides over another screen. */
export function Stage({ isLeaving, onClose, children }: Props) {
  const box = useRef<View>(null);
  useCovering(box, () => onClose?.(), onClose !== undefined);
  const picture = themeImage('welcome_background');
  const stage = (
    <View ref={box} tabIndex={-1} style={styles.whole}>
      <View style={themed('account_modal,background,container', styles.ground)}>
        {picture && <Picture source={picture} style={themed('account_modal,background,image', styles.picture)} />}
      </View>
      {children}
      {onClose && <ModalCloseButton onPress={onClose} style={[styles.close, inKiosk() && styles.withinReach]} />}
    </View>
  );
  if (!onClose) return stage;
  return (
    <Motion movement={isLeaving ? 'slideOutDown' : 'slideInUp'} duration={slideTime} style={styles.whole}>
      {stage}
    </Motion>
  );
}

const styles = StyleSheet.create({
  whole: { ...StyleSheet.absoluteFill },
  picture: { width: '100%', height: '100%' },
  ground: { ...StyleSheet.absoluteFill, backgroundColor: '#000000' },
  withinReach: { top: '45%' },
  close: { top: statusBarHeight + space.wide, borderRadius: radius.round, backgroundColor: colours.paper },
});
