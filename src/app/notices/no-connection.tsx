import { useRef } from 'react';
import { BackHandler, StyleSheet, View } from 'react-native';
import { useCovering } from '@/ui/covering';
import { fonts } from '@/ui/fonts';
import { colours, radius, space, textSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** There is nothing to go back to: Android's back key puts the app away. */
function stay() {
  BackHandler.exitApp();
  return false;
}

/** Covers what it is laid over until there is a connection again. */
export function NoConnection({ onRetry }: { onRetry: () => void }) {
  const box = useRef<View>(null);
  useCovering(box, stay);
  return (
    <View ref={box} tabIndex={-1} style={styles.backdrop} role="alertdialog" aria-modal aria-label="No connection">
      <View style={styles.card}>
        <Text style={styles.title}>No connection</Text>
        <Text style={styles.text}>Make sure Wi-Fi or mobile data is turned on, then try again.</Text>
        <Touchable style={styles.button} onPress={onRetry}>
          <Text style={styles.buttonText}>RETRY</Text>
        </Touchable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    padding: space.wide,
    backgroundColor: colours.veil,
  },
  card: {
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    gap: space.medium,
    padding: space.wide,
    borderRadius: radius.sheet,
    backgroundColor: colours.ground,
  },
  title: { fontFamily: fonts.bold, fontSize: textSize.title, textAlign: 'center', color: colours.ink },
  text: { ...type.body, textAlign: 'center' },
  button: {
    height: 50,
    marginTop: space.medium,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000',
  },
  buttonText: { fontFamily: fonts.bold, fontSize: textSize.body, color: colours.ground },
});
