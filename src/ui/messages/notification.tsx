import React from 'react';
import { StyleSheet, View } from 'react-native';
import { followMessage } from '@/core/messages/follow-message';
import type { PushMessageData } from '@/core/model/message';
import { themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { colours, space, textSize } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { MarketingMessage } from './marketing-message';
import { StandardMessage } from './standard-message';

type Props = { data: PushMessageData; onClose: () => void };

type State = {
  /** The message that the sheet opened with; later ones change nothing. */
  notificationData: PushMessageData;
  loading: boolean;
};

/** Shows a push message inside the app, and goes where it leads when it is confirmed. */
export class Notification extends React.Component<Props, State> {
  state: State = { notificationData: this.props.data, loading: false };
  private sheet = React.createRef<SheetHandle>();

  private closeModal = () => this.sheet.current?.close();

  private confirmModal = () => {
    this.setState({ loading: true });
    followMessage(this.state.notificationData, this.closeModal);
  };

  render() {
    const { notificationData: message, loading } = this.state;
    const isMarketing = message.marketing === '1' || message.marketing === 'true';
    const Message = isMarketing ? MarketingMessage : StandardMessage;
    return (
      <Message message={message} sheet={this.sheet} onClosed={this.props.onClose} close={this.closeModal}>
        <View
          style={isMarketing ? themed('notification_modal,close_button,container', styles.actions) : styles.actions}
        >
          <Sheet.Action title={message.message_confirm || 'Ok'} loading={loading} onPress={this.confirmModal} />
          {Boolean(message.message_decline) && (
            <Touchable style={styles.decline} onPress={this.closeModal}>
              <Text style={styles.declineText}>{message.message_decline}</Text>
            </Touchable>
          )}
        </View>
      </Message>
    );
  }
}

const styles = StyleSheet.create({
  actions: { paddingTop: space.medium },
  decline: {
    minHeight: 44,
    marginTop: -space.small,
    marginHorizontal: 20,
    marginBottom: space.medium,
    justifyContent: 'center',
  },
  declineText: { fontFamily: fonts.bold, fontSize: textSize.detail, textAlign: 'center', color: colours.ink },
});
