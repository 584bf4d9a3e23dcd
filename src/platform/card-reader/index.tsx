import {
  ErrorCode,
  type PaymentIntent,
  type Reader,
  requestNeededAndroidPermissions,
  type StripeError,
  StripeTerminalProvider,
  type UserCallbacks,
  useStripeTerminal,
} from '@stripe/stripe-terminal-react-native';
import { Platform } from 'react-native';
import type {
  AskReaderPermissions,
  CardReader,
  CardReaderProviderProps,
  CardReaders,
  ReaderEvent,
  ReaderIntent,
} from './contract';

const listeners = new Set<(event: ReaderEvent) => void>();

function tell(event: ReaderEvent) {
  for (const listener of [...listeners]) listener(event);
}

/** The package's type allows a reader without a serial number, but one on USB always has it. */
const isNamed = (reader?: Reader.Type | null): reader is Reader.Type & CardReader => Boolean(reader?.serialNumber);

const callbacks: UserCallbacks = {
  onUpdateDiscoveredReaders: (readers) => tell({ type: 'discovered', readers: readers.filter(isNamed) }),
  onDidDisconnect: (reason) => tell({ type: 'disconnected', unexpected: reason !== 'disconnectRequested' }),
  onDidStartReaderReconnect: () => tell({ type: 'reconnect-started' }),
  onDidSucceedReaderReconnect: () => tell({ type: 'reconnect-succeeded' }),
  onDidFailReaderReconnect: () => tell({ type: 'reconnect-failed' }),
  onDidReportAvailableUpdate: () => tell({ type: 'update-available' }),
  onDidStartInstallingUpdate: () => tell({ type: 'updating', progress: 0 }),
  onDidReportReaderSoftwareUpdateProgress: (progress) => tell({ type: 'updating', progress: Number(progress) }),
  onDidFinishInstallingUpdate: () => tell({ type: 'update-finished' }),
  onDidChangePaymentStatus: (status) => status === 'waitingForInput' && tell({ type: 'waiting-for-card' }),
};

let terminal: ReturnType<typeof useStripeTerminal>;

/** The package offers its operations only through a hook, and renders this component again at each event. */
function Operations() {
  terminal = useStripeTerminal(callbacks);
  return null;
}

/** The language of the reader's error messages. */
const locale = { type: 'hardcoded', locale: 'en-US' } as const;

export const CardReaderProvider = ({ fetchToken, children }: CardReaderProviderProps) => (
  <StripeTerminalProvider logLevel="verbose" localeConfig={locale} tokenProvider={fetchToken as () => Promise<string>}>
    <Operations />
    {children}
  </StripeTerminalProvider>
);

async function done<Result extends { error?: StripeError }>(step: Promise<Result>) {
  const result = await step;
  if (result.error) throw new Error(result.error.message);
  return result;
}

const statuses: Partial<Record<PaymentIntent.Status, ReaderIntent['status']>> = {
  requiresPaymentMethod: 'open',
  requiresConfirmation: 'open',
  requiresCapture: 'approved',
  succeeded: 'approved',
  canceled: 'cancelled',
};

/** The package's own record of each payment. Every step needs it as the previous step returned it. */
const records = new WeakMap<ReaderIntent, PaymentIntent.Type | undefined>();

function recordOf(intent: ReaderIntent) {
  const paymentIntent = records.get(intent);
  if (!paymentIntent) throw new Error("The payment isn't known to the card reader.");
  return { paymentIntent };
}

export const cardReaders: CardReaders = {
  initialise: async () => [(await done(terminal.initialize())).reader].find(isNamed),
  connected: async () => [await terminal.getConnectedReader()].find(isNamed),
  async discover() {
    const { error } = await terminal.discoverReaders({ discoveryMethod: 'usb', simulated: false });
    if (error && error.code !== ErrorCode.CANCELED) throw new Error(error.message);
  },
  cancelDiscover: async () => void (await done(terminal.cancelDiscovering())),
  async connectUsb(reader, locationId) {
    await done(
      terminal.connectReader({
        discoveryMethod: 'usb',
        reader: reader as Reader.Type,
        locationId,
        autoReconnectOnUnexpectedDisconnect: true,
      }),
    );
  },
  installUpdate: async () => void (await done(terminal.installAvailableUpdate())),
  async retrieveIntent(clientSecret) {
    const { paymentIntent } = await done(terminal.retrievePaymentIntent(clientSecret));
    if (!paymentIntent?.id) throw new Error("The payment can't be found.");
    const intent = { id: paymentIntent.id, status: statuses[paymentIntent.status ?? 'unknown'] ?? 'pending' };
    records.set(intent, paymentIntent);
    return intent;
  },
  async collect(intent) {
    records.set(intent, (await done(terminal.collectPaymentMethod(recordOf(intent)))).paymentIntent);
  },
  cancelCollect: async () => void (await done(terminal.cancelCollectPaymentMethod())),
  process: async (intent) => void (await done(terminal.confirmPaymentIntent(recordOf(intent)))),
  listen(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

/** Location, and from Android 12 on "Nearby devices". It stops at the first that is refused, and answers its name. */
export const askReaderPermissions: AskReaderPermissions = async () => {
  if (Platform.OS !== 'android') return 'granted';
  const { error } = await requestNeededAndroidPermissions({
    accessFineLocation: {
      title: 'Location Permission',
      message: 'Stripe Terminal needs access to your location',
      buttonPositive: 'Accept',
    },
  });
  if (!error) return 'granted';
  return Object.keys(error).some((refused) => refused.includes('BLUETOOTH')) ? 'no-bluetooth' : 'no-location';
};
