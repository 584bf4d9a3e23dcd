import { useRef } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { themed } from '@/core/theme';
import { Button } from '@/ui/button';
import { fonts } from '@/ui/fonts';
import { buttonRoom } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import type { SheetHandle, SheetProps } from './contract';
import { columnWidth, Sheet } from './sheet';

/** What a host says of a message, whatever its shape. */
export type MessageProps = {
  title?: string | null;
  /** A host may change it while the message is open. */
  body?: string | null;
  /** "Close" unless given. */
  primaryButtonText?: string | null;
  onConfirmAction?: (() => void) | null;
  /** False: the main button only calls `onConfirmAction`, which must then be given. */
  dismissOnMainAction?: boolean;
  showCancelButton?: boolean;
  /** "CONTACT SUPPORT" unless given. */
  cancelButtonText?: string | null;
  /** Takes the second button's press; the host then removes the message. */
  onCancel?: () => void;
  /** Called at the end of every close that confirms nothing; `onCancel` where it is missing. */
  onClose?: () => void;
};

type Props = {
  message: MessageProps;
  titleStyle?: StyleProp<TextStyle>;
  bodyStyle?: StyleProp<TextStyle>;
  primaryTextStyle?: StyleProp<TextStyle>;
  /** The theme's style of the second button. */
  secondTheme?: string;
} & SheetProps;

/** Tells the customer something and asks for an answer. Long texts scroll; the buttons stay in reach. */
export function Message({
  message,
  titleStyle,
  bodyStyle,
  primaryTextStyle,
  secondTheme = 'content_modal,cancel_text',
  children,
  ...rest
}: Props) {
  const { title, body, onConfirmAction, onCancel, onClose } = message;
  const sheet = useRef<SheetHandle>(null);
  const confirm = () => {
    if (message.dismissOnMainAction === false) onConfirmAction?.();
    else sheet.current?.close(onConfirmAction ?? undefined);
  };

  return (
    <Sheet ref={sheet} onClosed={onClose ?? onCancel} maxHeight={1} {...rest}>
      <Sheet.Body contentContainerStyle={styles.texts}>
        <Sheet.Title style={titleStyle}>{title}</Sheet.Title>
        {/* A card closes up where there is no text; a sheet keeps its place. */}
        {body || !rest.centered ? <Sheet.Message style={bodyStyle}>{body}</Sheet.Message> : null}
      </Sheet.Body>
      <View style={styles.buttons}>
        <Button
          parent="signup_modal"
          title={message.primaryButtonText || 'Close'}
          textStyle={primaryTextStyle}
          onPress={confirm}
        />
        {message.showCancelButton && (
          <Touchable onPress={onCancel ?? (() => sheet.current?.close())} hitSlop={secondReach} style={styles.second}>
            <Text style={themed(secondTheme, styles.secondText)}>{message.cancelButtonText || 'CONTACT SUPPORT'}</Text>
          </Touchable>
        )}
      </View>
      {children}
    </Sheet>
  );
}

const secondReach = { top: 12, right: 10, bottom: 12, left: 10 };

const column: ViewStyle = { width: '100%', maxWidth: columnWidth, alignSelf: 'center' };

const styles = StyleSheet.create({
  texts: column,
  buttons: { ...column, ...buttonRoom, marginBottom: isNotchedPhone ? 40 : 20 },
  second: { alignSelf: 'center', marginTop: 21 },
  secondText: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 20, textAlign: 'center', color: '#000000' },
});
