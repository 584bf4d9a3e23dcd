import { useRef } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useClosing } from '@/ui/closing';
import { useCovering } from '@/ui/covering';
import { fonts } from '@/ui/fonts';
import { colours, radius, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';

/** Milliseconds in which the veil comes, and goes. */
const fadeTime = 200;
/** Between the notice and the window's sides. */
const side = 25;
/** On a wide window the notice is no wider than its texts can be read, unless its picture is. */
const readable = 560;

type NoticeProps = {
  title?: string | null;
  message?: string | null;
  titleStyle?: StyleProp<TextStyle>;
  messageStyle?: StyleProp<TextStyle>;
  /** What stands above the title. */
  picture?: React.ReactNode;
  /** Whether Escape and the back button dismiss it. */
  cancelable: boolean;
  /** Called once, when it has faded. */
  onDismiss?: () => void;
  /** Draws the buttons; one that dismisses the notice calls what it is given. */
  buttons: (dismiss: () => void) => React.ReactNode;
};

/** A card on a dark veil, above everything else. */
export function Notice({
  title,
  message,
  titleStyle,
  messageStyle,
  picture,
  cancelable,
  onDismiss,
  buttons,
}: NoticeProps) {
  const box = useRef<View>(null);
  const room = useWindowDimensions().width - 2 * side;
  const { phase, begin } = useClosing();
  const dismiss = () => {
    begin(fadeTime, onDismiss);
  };
  useCovering(box, () => cancelable && dismiss(), phase !== 'gone');

  if (phase === 'gone') return null;
  return (
    <Motion movement={phase === 'closing' ? 'fadeOut' : 'fadeIn'} duration={fadeTime} style={styles.veil}>
      <StatusBarLook barStyle="light-content" background="#000000" />
      <Motion movement="fadeInUp" duration={500} style={styles.place}>
        <View
          ref={box}
          tabIndex={-1}
          role="alertdialog"
          aria-modal
          aria-label={title || undefined}
          style={[styles.card, { minWidth: Math.min(room, readable) }]}
        >
          <ScrollView bounces={false} style={styles.scroll} contentContainerStyle={styles.content}>
            {picture}
            {title ? (
              <Text role="heading" style={[styles.title, styles.texts, titleStyle]}>
                {title}
              </Text>
            ) : null}
            <Text style={[styles.message, styles.texts, messageStyle]}>{message}</Text>
          </ScrollView>
          {buttons(dismiss)}
        </View>
      </Motion>
    </Motion>
  );
}

type NoticeButtonProps = {
  title?: string | null;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** Reads "OK" where the notice has no text for it. */
export const NoticeButton = ({ title, onPress, style, textStyle }: NoticeButtonProps) => (
  <Touchable onPress={onPress} style={[styles.button, style]}>
    <Text style={[styles.buttonText, textStyle]}>{title ?? 'OK'}</Text>
  </Touchable>
);

const styles = StyleSheet.create({
  veil: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    elevation: 10,
    paddingHorizontal: side,
    justifyContent: 'center',
    backgroundColor: colours.veil,
  },
  place: { maxHeight: '90%', maxWidth: '100%', alignSelf: 'center' },
  card: {
    flexShrink: 1,
    paddingHorizontal: 25,
    paddingVertical: 36,
    borderRadius: radius.sheet,
    backgroundColor: colours.ground,
  },
  scroll: { flexGrow: 0 },
  content: { alignItems: 'center' },
  texts: { maxWidth: readable - 50 },
  title: {
    marginBottom: space.large,
    fontFamily: fonts.bold,
    fontSize: 24,
    lineHeight: 24,
    textAlign: 'center',
    color: '#000000',
  },
  message: { fontFamily: fonts.regular, fontSize: 16, lineHeight: 20, textAlign: 'center', color: '#000000' },
  button: {
    height: 56,
    marginTop: space.huge,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000',
  },
  buttonText: { fontFamily: fonts.bold, fontSize: 13, textTransform: 'uppercase', color: colours.ground },
});
