/*
 * Shows the reader store's state as a sheet: a row for each reader, a spinner while there are
 * none, and the progress of an update. Pressing a row connects that reader if none is connected
 * yet, closes the sheet and passes the reader to `onConnectPaymentTerminal`. A failure is told in
 * the sheet, and the rows can be pressed again. The search itself is not started here; the list
 * follows `found` in the store.
 */
import { type ReactNode, useRef, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { connectTo, reader, readerFault } from '@/core/kiosk/card-reader';
import { configured } from '@/core/theme';
import { ProgressBar } from '@/features/kiosk/progress-bar';
import type { CardReader } from '@/platform/card-reader/contract';
import { ErrorText } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, type } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = { onConnectPaymentTerminal: (connected: CardReader) => void; closeModal: () => void };

/**
 * `||` lets an empty label fall back to the serial number too: label '', serial number 'A1' and
 * type 'usb' give 'A1 - usb'.
 */
const getReaderDisplayName = ({ label, serialNumber, deviceType }: CardReader) =>
  `${label || serialNumber} - ${deviceType}`;

/** Lists the card readers found on USB, or the one that is already connected, to pair one with the kiosk. */
export function ReaderListModal({ onConnectPaymentTerminal, closeModal }: Props) {
  const sheet = useRef<SheetHandle>(null);
  // `update` is null while no update runs and a fraction otherwise. It is compared with null
  // because 0 is a running update that has just begun.
  const { connected, found, update } = useSyncExternalStore(reader.subscribe, reader.get);
  const [isConnecting, setConnecting] = useState(false);
  const [connectionError, setConnectionError] = useState('');
  // A connected reader is offered alone, even if others were found.
  const readers = connected ? [connected] : found;

  const choose = async (chosen: CardReader) => {
    // Takes away the message of the last attempt before a new one starts.
    setConnectionError('');
    setConnecting(true);
    try {
      // If a reader is connected, its row is the only one, so `chosen` is that reader and needs no
      // second connection.
      if (!connected) await connectTo(chosen);
      // `isConnecting` stays true after a success, which keeps the rows disabled while the sheet
      // closes.
      sheet.current?.close(() => onConnectPaymentTerminal(chosen));
    } catch (cause) {
      setConnectionError(readerFault(cause));
      setConnecting(false);
    }
  };

  const spinner = <Spinner size={40} color={colours.inkSoft} />;
  return (
    <Sheet ref={sheet} cancelable={false} draggable handleCloses onClosed={closeModal}>
      <Sheet.Title>Connect your payment terminal</Sheet.Title>
      <Sheet.Body contentContainerStyle={styles.body}>
        {isConnecting && update === null && <Status text="Connecting to reader">{spinner}</Status>}
        <ErrorText>{connectionError}</ErrorText>
        {update !== null && (
          <Status text={`Updating reader (${Math.round(update * 100)}%)`}>
            <ProgressBar label="Update" progress={update} color={configured('update_progress_color', '#ffff00')} />
          </Status>
        )}
        {readers.length === 0 && <Status text="Searching for readers">{spinner}</Status>}
        {readers.map((each) => (
          <Touchable key={each.serialNumber} disabled={isConnecting} onPress={() => choose(each)} style={styles.row}>
            <Text style={styles.name}>{getReaderDisplayName(each)}</Text>
            <Icon name="chevron-right" size={20} />
          </Touchable>
        ))}
      </Sheet.Body>
    </Sheet>
  );
}

/**
 * The status role lets a screen reader announce the text as it appears.
 */
const Status = ({ text, children }: { text: string; children: ReactNode }) => (
  <View role="status" style={styles.status}>
    <Text style={type.body}>{text}</Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  body: { ...column, minHeight: 280, gap: space.small, padding: space.wide },
  status: { alignItems: 'center', gap: space.large, padding: space.large },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: space.wide,
    borderRadius: radius.large,
    backgroundColor: colours.tint,
  },
  name: { ...type.heading, flex: 1 },
});
