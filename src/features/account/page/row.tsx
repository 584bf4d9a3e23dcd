/*
 * Draws one pressable line of the account menu: an optional icon, the title, and an arrow or a
 * spinner at the right. Colours and styles come from the theme under `account_modal`, with the
 * local styles given as defaults. The row keeps no state, so the caller must set and clear `busy`
 * around its action.
 */
import { StyleSheet, View } from 'react-native';
import { configured, themed } from '@/core/theme';
import { iconWeight } from '@/features/account/icon-weight';
import { Icon } from '@/ui/icon';
import { colours, space, type } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = {
  title: string;
  icon?: string;
  /** The row's own style in the theme. */
  look?: 'orders' | 'code' | 'checkin' | 'payments' | 'logout' | 'terms';
  /** False where it acts at once, and leads to no other screen. */
  leads?: boolean;
  busy?: boolean;
  /** Without it the row takes no press. */
  onPress?: () => void;
};

/**
 * Builds the full theme path: 'icon' becomes 'account_modal,button,icon'.
 */
const key = (name: string) => `account_modal,button,${name}`;

export function Row({ title, icon, look, leads = true, busy = false, onPress }: Props) {
  // A row with a look names two theme entries, the general one first: 'orders' gives `container`
  // and `container_orders`. Without a look only the general entry is used.
  const container = look ? [key('container'), key(`container_${look}`)] : key('container');
  // Log-out and terms share the one `logout_text` entry; the other looks change the container but
  // not the text.
  const label = look === 'logout' || look === 'terms' ? [key('text'), key('logout_text')] : key('text');
  // A busy row is disabled, so a second press can't start the same action again. Its content stays
  // in place, faded to 0.3, and the spinner is laid over it, so the row keeps its height.
  return (
    <Touchable
      onPress={onPress}
      disabled={busy || !onPress}
      state={{ busy }}
      activeOpacity={configured('account_modal,active_opacity', 0.2)}
      style={themed(container, styles.row)}
    >
      <View style={[themed(key('inner_container'), styles.inner), busy && styles.waiting]}>
        {icon && <Icon name={icon} weight={iconWeight()} style={themed(key('icon'), styles.icon)} />}
        <Text style={themed(label, styles.title)}>{title}</Text>
        {leads && <Icon name="angle-right" weight="light" style={themed(key('arrow_icon'), styles.arrow)} />}
      </View>
      {busy && (
        <Spinner
          size={22}
          color={configured('account_modal,loader_color', '#777777')}
          style={themed(key('loader'), styles.loader)}
        />
      )}
    </Touchable>
  );
}

/**
 * `title` takes the free width and so pushes the arrow to the right edge. The loader's `right` of
 * 25 equals the row's side padding; change the two together to keep the spinner in line with the
 * arrow.
 */
const styles = StyleSheet.create({
  row: { minHeight: 54, justifyContent: 'center', paddingHorizontal: 25 },
  inner: { flexDirection: 'row', alignItems: 'center', gap: space.large },
  waiting: { opacity: 0.3 },
  icon: { fontSize: 20, color: colours.ink },
  title: { ...type.body, flex: 1 },
  arrow: { fontSize: 20, color: colours.inkSoft },
  loader: { position: 'absolute', right: 25 },
});
