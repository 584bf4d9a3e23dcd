import type { ReactNode } from 'react';
import { type ColorValue, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Icon } from '@/ui/icon';
import { colours, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { Mark } from './mark';
import { Switch } from './switch';

export type ChoiceRowProps = {
  /** One of several, any of several, on or off, or a way to somewhere else. */
  kind: 'radio' | 'checkbox' | 'switch' | 'chevron';
  title: string;
  detail?: string | null;
  /** What is longer is cut. */
  detailLines?: number;
  chosen?: boolean;
  disabled?: boolean;
  onPress: () => void;
  /** An icon or a picture before the texts, and a price or a badge after them. */
  before?: ReactNode;
  after?: ReactNode;
  /** The mark stands before the texts, as beside a consent. */
  markFirst?: boolean;
  /** The theme's pictures of a ticked and an unticked box are the mark. */
  branded?: boolean;
  switchColors?: { onColor?: ColorValue; offColor?: ColorValue };
  /** A line runs below it. */
  divided?: boolean;
  style?: StyleProp<ViewStyle>;
  styles?: Partial<Record<'title' | 'detail' | 'chevron', StyleProp<TextStyle>>> & { mark?: StyleProp<ViewStyle> };
};

/** A row that is pressed as a whole. */
export function ChoiceRow({
  kind,
  title,
  detail,
  detailLines,
  chosen = false,
  disabled = false,
  onPress,
  before,
  after,
  markFirst = false,
  branded,
  switchColors,
  divided = false,
  style,
  styles: own = {},
}: ChoiceRowProps) {
  const leads = kind === 'chevron';
  const mark = leads ? (
    <Icon name="angle-right" size={20} color={colours.inkSoft} style={own.chevron} />
  ) : kind === 'switch' ? (
    <Switch on={chosen} {...switchColors} />
  ) : (
    <Mark kind={kind} chosen={chosen} branded={branded} style={own.mark} />
  );
  return (
    <Touchable
      role={leads ? 'button' : kind}
      state={leads ? undefined : { checked: chosen }}
      disabled={disabled}
      onPress={onPress}
      style={[styles.row, divided && styles.divided, style, disabled && styles.disabled]}
    >
      {markFirst && mark}
      {before}
      <View style={styles.texts}>
        {title ? <Text style={[styles.title, own.title]}>{title}</Text> : null}
        {detail ? (
          <Text numberOfLines={detailLines} style={[styles.detail, own.detail]}>
            {detail}
          </Text>
        ) : null}
      </View>
      {after}
      {!markFirst && mark}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: space.medium, paddingVertical: space.medium },
  divided: { borderBottomWidth: 1, borderBottomColor: colours.line },
  disabled: { opacity: 0.4 },
  texts: { flex: 1, gap: space.hair },
  title: type.body,
  detail: type.detail,
});
