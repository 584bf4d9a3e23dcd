import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { Picture } from '@/ui/picture';
import { useWindowDimensions } from '@/ui/window';
import { Message, type MessageProps } from './message';

export type AlertModalProps = MessageProps & {
  /** The address of a round picture on the card's edge. */
  image?: string | null;
  /** Half as wide as the window. */
  halfWidth?: boolean;
};

/** On a wide window the card is no wider than its texts can be read. */
const widest = 560;

/** A message on a card in the middle of the window. */
export function AlertModal({ image, halfWidth = false, ...message }: AlertModalProps) {
  const window = useWindowDimensions();
  const width = halfWidth ? window.width / 2 : Math.min(window.width - 50, widest);
  return (
    <Message
      message={message}
      centered
      themes={themes}
      styles={{ panel: [styles.card, { width }] }}
      titleStyle={[
        !message.body && styles.loneTitle,
        Boolean(image) && styles.titleBelowPicture,
        themed('alert_modal,title,text'),
      ]}
      bodyStyle={themed('alert_modal,body,text')}
      primaryTextStyle={themed('alert_modal,primary_button,text')}
      secondTheme="alert_modal,cancel_button,text"
    >
      {image ? (
        <View style={styles.pictureRow}>
          <Picture uri={image} style={styles.picture} />
        </View>
      ) : null}
    </Message>
  );
}

const themes = { panel: ['content_modal,content_container_modal'] };

const styles = StyleSheet.create({
  // The picture stands half above the card.
  card: { overflow: 'visible', alignSelf: 'center', marginVertical: 46 },
  loneTitle: { marginBottom: 16 },
  titleBelowPicture: { marginTop: 63 },
  pictureRow: { position: 'absolute', top: -38, left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  picture: { width: 76, height: 76, borderRadius: 38 },
});
