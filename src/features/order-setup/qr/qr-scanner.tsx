import React from 'react';
import { StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { configured } from '@/core/theme';
import { CodeReader } from '@/platform/camera';
import { links } from '@/platform/links';
import { brandAddress } from '@/platform/links/own-links';
import { settings } from '@/platform/settings';
import { colours, space, touchSize, type } from '@/ui/look';
import { homeBarHeight, isNotchedPhone, statusBarHeight } from '@/ui/screen-edges';
import { MessageModal, Sheet, type SheetHandle } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';

type State = { refused: boolean; messageRead: boolean };

const warn = (cause: unknown) => console.warn('An error occurred', cause);

/** Reads the code on a table and opens its link, which leads to the landing. */
export class QRScanner extends React.Component<SceneProps<'qrScanner'>, State> {
  state = { refused: false, messageRead: false };
  private sheet = React.createRef<SheetHandle>();

  private read = (text: string) => {
    const address = brandAddress(text, settings.LINK_HOST);
    if (!address) return;
    this.sheet.current?.close(() => {
      this.props.close();
      links.open(address.href).catch(warn);
    });
  };

  private cancel = () => {
    this.setState({ messageRead: true });
    this.sheet.current?.close();
  };

  render() {
    const { refused, messageRead } = this.state;
    return (
      <>
        <StatusBarLook
          barStyle={configured('qr_scanner_modal,status_bar,style', 'light-content')}
          background={configured('qr_scanner_modal,status_bar,background', '#000')}
        />
        <Sheet ref={this.sheet} onClosed={this.props.close} tall maxHeight={1} styles={layers} themes={themes}>
          <CodeReader onRead={this.read} onPermission={(granted) => this.setState({ refused: !granted })} />
          {!refused && <Viewfinder />}
          <Sheet.Title style={styles.title}>Scan your QR Code</Sheet.Title>
          <Sheet.Message style={styles.hint}>Hold the camera over your QR code to automatically scan</Sheet.Message>
          <Touchable onPress={this.cancel} style={styles.cancel}>
            <Text style={styles.cancelText}>Cancel</Text>
          </Touchable>
        </Sheet>
        {refused && !messageRead && (
          <MessageModal
            title="Allow camera access"
            body="Camera access is needed for scanning QR codes. "
            primaryButtonText="Open settings"
            dismissOnMainAction={false}
            onConfirmAction={() => links.openSettings().catch(warn)}
            showCancelButton
            onCancel={this.cancel}
            onClose={() => this.setState({ messageRead: true })}
          />
        )}
      </>
    );
  }
}

/** Dims all but a square in the middle: the dimming is the square's border. */
function Viewfinder() {
  const { width, height } = useWindowDimensions();
  const side = 0.65 * Math.min(width, height - 200);
  const borderWidth = Math.max(width, height);
  const outside = side + 2 * borderWidth;
  return (
    <View style={styles.middle}>
      <View
        style={[styles.dimming, { width: outside, height: outside, borderWidth, borderRadius: borderWidth + 30 }]}
      />
      <View style={[styles.frame, { width: side, height: side }]} />
    </View>
  );
}

const corner = isNotchedPhone ? 35 : 0;

const styles = StyleSheet.create({
  panel: { backgroundColor: '#000000', borderTopLeftRadius: corner, borderTopRightRadius: corner, overflow: 'hidden' },
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  dimming: { borderColor: 'rgba(0,0,0,0.7)' },
  frame: { position: 'absolute', borderWidth: 2, borderRadius: 30, borderColor: colours.paper },
  title: { ...type.title, marginTop: statusBarHeight + 2 * space.huge, color: colours.paper },
  hint: { ...type.body, marginTop: space.small, color: colours.paper },
  cancel: {
    minHeight: touchSize,
    alignSelf: 'center',
    justifyContent: 'center',
    marginTop: 'auto',
    marginBottom: homeBarHeight + space.huge,
    paddingHorizontal: space.huge,
  },
  cancelText: { ...type.strong, color: colours.paper },
});

const layers = { panel: styles.panel };
const themes = { panel: ['qr_scanner_modal,container'] };
