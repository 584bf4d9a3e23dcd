import { StyleSheet } from 'react-native';
import { configured, themed } from '@/core/theme';
import type { Provider } from '@/platform/auth/contract';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const filled = (backgroundColor: string) => ({ box: { backgroundColor }, ink: { color: colours.paper } });

/** `key` is what the theme calls it. */
const ways = {
  email: {
    key: 'create_account',
    title: 'Create account with email',
    icon: 'envelope',
    box: { borderWidth: 1, borderColor: colours.ink },
    ink: { color: colours.ink },
  },
  google: { key: 'google', title: 'Sign in with Google', icon: 'google', ...filled('#1A73E8') },
  facebook: { key: 'fb', title: 'Sign in with Facebook', icon: 'facebook', ...filled('#3B5998') },
  apple: { key: 'apple', title: 'Sign in with Apple', icon: 'apple', ...filled('#000000') },
};

type Props = { way: Provider | 'email'; loading?: boolean; onPress: () => void };

/** One of the ways to an account. */
export function WayButton({ way, loading = false, onPress }: Props) {
  const { key, title, icon, box, ink } = ways[way];
  return (
    <Touchable
      label={title}
      state={{ busy: loading }}
      onPress={onPress}
      style={[styles.button, themed(`signup_modal,${key}_button`, box)]}
    >
      {loading ? (
        <Spinner size={30} color={configured(`${key}_loading_color`, '#ffffff')} />
      ) : (
        <>
          <Icon name={icon} size={22} style={[styles.symbol, themed(`signup_modal,${key}_image`, ink)]} />
          <Text style={[type.strong, themed(`signup_modal,${key}_text`, ink)]}>{title}</Text>
        </>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 50,
    marginBottom: space.medium,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  symbol: { position: 'absolute', left: space.large },
});
