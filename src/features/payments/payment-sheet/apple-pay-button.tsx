import { StyleSheet, View } from 'react-native';
import { configured } from '@/core/theme';
import { APButton } from '@/platform/apple-pay';
import { Busy } from '@/ui/form';
import { colours } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { Touchable } from '@/ui/touchable';
import { inset } from './blocks';

type Props = { loading: boolean; disabled: boolean; onPress: () => void };

/** Apple's own button, in the shape of the app's. */
export function ApplePayButton({ loading, disabled, onPress }: Props) {
  const off = disabled || loading;
  return (
    <Touchable
      label="Apple Pay"
      state={{ busy: loading }}
      disabled={off}
      onPress={onPress}
      style={[styles.button, { height: configured('apple_pay_height', 50) }, disabled && styles.disabled]}
    >
      <View style={off && styles.untouched}>
        <APButton disabled={off} onPress={onPress} />
      </View>
      {loading && (
        <Busy style={styles.cover}>
          <Spinner
            size={30}
            color={configured('apple_pay_loader_color', configured('button_primary_loader_color', '#ffffff'))}
          />
        </Busy>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { ...inset, justifyContent: 'center', overflow: 'hidden', borderRadius: 40, backgroundColor: colours.shadow },
  disabled: { opacity: 0.4 },
  untouched: { pointerEvents: 'none' },
  cover: { backgroundColor: colours.shadow },
});
