import React from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { configured, themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { CoinIcon } from '@/ui/coin';
import { textSize } from '@/ui/look';
import { useNewTheme } from '@/ui/redraw';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { looks } from './looks';
import { type ButtonFamily, themePaths } from './theme-paths';

export type ButtonProps = {
  /** "primary" unless given; any other value draws nothing. */
  type?: 'primary' | 'secondary' | 'link' | 'link_alt' | (string & {}) | null;
  title?: string | null;
  /** What a screen reader says in place of the title. */
  label?: string;
  onPress?: () => void;
  disabled?: boolean;
  loading?: boolean;
  /** The family of screens that it belongs to. */
  parent?: ButtonFamily;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  costTextStyle?: StyleProp<TextStyle>;
  activeOpacity?: number;
  /** The price, in a badge. */
  cost?: number;
  /** The loyalty points, in a badge in place of the price. */
  points?: number;
};

/** A link is a short text: this makes it a target for a thumb. */
const linkReach = { top: 15, right: 10, bottom: 15, left: 10 };

const redrawnFor = ['type', 'loading', 'disabled', 'parent', 'title', 'label', 'points', 'cost', 'theme'] as const;

type Props = ButtonProps & { theme: number };

export const Button = (props: ButtonProps) => <CalmButton {...props} theme={useNewTheme()} />;

class CalmButton extends React.Component<Props> {
  /** Long lists are full of buttons, whose functions and styles are often made anew. */
  shouldComponentUpdate(next: Props) {
    return redrawnFor.some((name) => next[name] !== this.props[name]);
  }

  private press = () => this.props.onPress?.();

  render() {
    const { title, disabled = false, loading = false, parent, style, textStyle, activeOpacity } = this.props;
    const type = this.props.type ?? 'primary';
    const look = Object.hasOwn(looks, type) && looks[type as keyof typeof looks][disabled ? 'disabled' : 'enabled'];
    if (!look) return null;
    const paths = themePaths(type, disabled, parent);
    const isLink = type === 'link' || type === 'link_alt';
    const busy = loading && !isLink;
    const badge = type === 'primary' && !busy ? this.badge() : null;

    return (
      <Touchable
        onPress={this.press}
        disabled={disabled || (busy && type === 'primary')}
        activeOpacity={activeOpacity || 0.8}
        hitSlop={isLink ? linkReach : undefined}
        label={[this.props.label ?? title, badge?.label].filter(Boolean).join(', ') || undefined}
        state={busy ? { busy } : undefined}
        style={[themed(paths.container, look.container), !disabled && style]}
      >
        {busy ? (
          <View style={styles.loader}>
            <Spinner
              size={30}
              color={configured(`button_${type}${disabled ? '_disabled' : ''}_loader_color`, look.loader)}
            />
          </View>
        ) : (
          <View style={badge && [styles.beside, { paddingRight: badge.width }]}>
            {badge && <View style={[styles.counterweight, { width: badge.width }]} />}
            <Text
              numberOfLines={2}
              style={[badge && styles.shrinks, themed(paths.title, look.title), !disabled && textStyle]}
            >
              {title}
            </Text>
          </View>
        )}
        {badge?.drawing}
      </Touchable>
    );
  }

  /** The price or the points at the right end, and the room that the title leaves them. */
  private badge() {
    const { disabled = false, parent, cost, points = 0, textStyle, costTextStyle } = this.props;
    if (!cost && !(points > 0)) return null;
    const look = looks.primary[disabled ? 'disabled' : 'enabled'];
    const paths = themePaths('primary', disabled, parent);
    const inPoints = points > 0;
    const text = inPoints ? String(points) : priceText(cost as number);
    const own = inPoints ? textStyle : (costTextStyle ?? textStyle);
    const face = [themed(inPoints ? paths.points : paths.price, look.badgeText), !disabled && own];
    const { fontSize = textSize.detail } = StyleSheet.flatten(face);
    return {
      label: inPoints ? `${text} points` : text,
      // A figure is little wider than half its height.
      width: (inPoints ? 68 : 36) + text.length * 0.58 * fontSize,
      drawing: (
        <View style={themed(paths.badge, look.badge)}>
          {inPoints && <CoinIcon size={23} />}
          <Text style={face}>{text}</Text>
        </View>
      ),
    };
  }
}

const styles = StyleSheet.create({
  loader: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  beside: { flexDirection: 'row', maxWidth: '100%' },
  // It keeps the title in the middle, and is the first to give way in a narrow button.
  counterweight: { flexShrink: 10_000, minWidth: 10 },
  shrinks: { flexShrink: 1 },
});
