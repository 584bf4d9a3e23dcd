import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { configured, isTruthy } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import type { SectionLook } from './section-look';

/** Calls attention to a set. Each new one pulses again. */
export type Flag = { colour: string; serial: number };

export function SelectionText({ text, flag, style }: { text: string; flag?: Flag; style: StyleProp<TextStyle> }) {
  if (!text) return null;
  if (!flag) return <Text style={style}>{text}</Text>;
  return (
    <Motion key={flag.serial} movement="pulse" duration={500} role="alert">
      <Text style={[style, { color: flag.colour }]}>{text}</Text>
    </Motion>
  );
}

type Props = {
  title: string;
  look: SectionLook;
  children?: React.ReactNode;
  /** Of a set that can be closed. `branded`: the theme may name the icons. */
  fold?: { isOpen: boolean; branded: boolean; onPress: () => void };
};

export function SetHeader({ title, look, children, fold }: Props) {
  return (
    <View style={[look.header, fold && styles.roomForIcon]}>
      <Text role="heading" style={look.title}>
        {title}
      </Text>
      {children}
      {fold && (
        <Touchable
          label={title}
          state={{ expanded: fold.isOpen }}
          hitSlop={reach}
          onPress={fold.onPress}
          style={look.toggle}
        >
          {fold.branded && isTruthy('product_modal,custom_icon') ? (
            <Icon
              name={configured(fold.isOpen ? 'product_modal,expanded' : 'product_modal,collapsed', '')}
              size={20}
              style={look.brandedToggleIcon}
            />
          ) : (
            <Icon
              name={fold.isOpen ? 'angle-down' : 'angle-right'}
              size={20}
              color={colours.ink}
              style={look.toggleIcon}
            />
          )}
        </Touchable>
      )}
    </View>
  );
}

const reach = { top: 20, bottom: 20 };

const styles = StyleSheet.create({ roomForIcon: { paddingRight: space.wide + 28 } });
