/*
 * Connects a kiosk to its card reader while services are slow, silent or already busy, and checks
 * the state that the staff would see. The app's own code runs against a simulated reader behind
 * the platform's interface, and that reader's events go back through a set of listeners. Time is
 * faked, so the tests start a connection without awaiting it and then move the clock. The shared
 * reader state and the stored serial number are set again before each test.
 */
import { connectReader, connectTo, endSearch, reader } from '@/core/kiosk/card-reader';
import { readerKey } from '@/core/kiosk/paired-reader';
import { cardReaders } from '@/platform/card-reader';
import type { CardReaders, ReaderEvent } from '@/platform/card-reader/contract';
import { deviceStorage } from '@/platform/storage';
import { Reader } from '../sandbox/reader/reader';
import type { Records } from '../sandbox/records';

/**
 * The prefix matters: Jest lifts its mocks above the imports and lets their factories use outside
 * variables only if the names begin with "mock".
 */
let mockReader: Reader;
const mockListeners = new Set<(event: ReaderEvent) => void>();

jest.mock('@/platform/reports', () => ({ reports: { message() {}, exception() {} } }));
jest.mock('@/platform/card-reader', () => ({
  cardReaders: {
    // The reader is looked up at the time of the call, so each test reaches the one made for it
    // and not the first.
    initialise: async () => mockReader.initialise(),
    connected: async () => mockReader.initialise(),
    discover: async () => mockReader.discover(),
    cancelDiscover: async () => mockReader.cancelDiscover(),
    connectUsb: async ({ serialNumber }) => mockReader.connect(serialNumber, 'tml_1'),
    listen: (listener) => {
      mockListeners.add(listener);
      return () => mockListeners.delete(listener);
    },
  } as Partial<CardReaders>,
}));

const theReader = 'STRM26138003393';
/**
 * The async variant lets promises settle between timers, which a chain of waits and replies needs.
 */
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => {
  // The clock is faked before the reader is made, so that no timer of its runs on real time.
  jest.useFakeTimers();
  mockReader = new Reader({} as Records, (event) => {
    // A copy is walked through, as a listener may take itself off while it is being told.
    for (const listener of [...mockListeners]) listener(event);
  });
  reader.set({ ...reader.get(), connected: null });
  deviceStorage.write(readerKey, theReader);
});
afterEach(() => mockReader.switchOff());

test.each([0, 500, 2000])(
  'a reader that was being connected as the app restarted is taken over (%d ms later)',
  async (later) => {
    // Not awaited: it would wait for a clock that only moves further down.
    void mockReader.connect(theReader, 'tml_1');
    await pass(later);
    void connectReader();
    await pass(5000);
    expect(reader.get()).toMatchObject({ connected: { serialNumber: theReader }, searching: false, error: null });
  },
);

test.each(['connected', 'connectUsb'] as const)(
  'a service that never answers "%s" is asked again later',
  async (step) => {
    // Just the first call hangs for good; the second connectReader meets the usual mock again.
    jest.spyOn(cardReaders, step).mockReturnValueOnce(new Promise<never>(() => {}));
    void connectReader();
    await pass(40_000);
    // After 40 seconds the app must have given up by itself, with a reason, and be ready for
    // another attempt.
    expect(reader.get()).toMatchObject({ connected: null, searching: false, error: "The card reader doesn't answer." });
    void connectReader();
    await pass(5000);
    expect(reader.get()).toMatchObject({ connected: { serialNumber: theReader }, error: null });
  },
);

test('a reader that connected after its time was up is there for staff who choose it again, and no other', async () => {
  void mockReader.connect(theReader, 'tml_1');
  await pass(5000);
  // The late connection still holds the reader, so another serial number is refused while the same
  // one is accepted.
  await expect(connectTo({ serialNumber: 'STRM0', deviceType: 'stripeM2' })).rejects.toThrow('already connected');
  await connectTo({ serialNumber: theReader, deviceType: 'stripeM2' });
  expect(reader.get()).toMatchObject({ connected: { serialNumber: theReader }, error: null });
});

test("another kiosk's reader is left alone, and the paired one still connected when it comes", async () => {
  // The kiosk is paired with a serial number that differs from the one in reach.
  deviceStorage.write(readerKey, 'STRM0');
  void connectReader();
  await pass(100);
  expect(reader.get().searching).toBe(true);
  await pass(5000);
  expect(reader.get()).toMatchObject({ connected: null, searching: false, error: null });
  deviceStorage.write(readerKey, theReader);
  // Nobody calls connectReader again. Only the stored number has changed, and the earlier search
  // has to come back to it by itself.
  await pass(5000);
  expect(reader.get()).toMatchObject({ connected: { serialNumber: theReader }, searching: false });
  // The search goes on in the background, and would otherwise reach beyond this test.
  await endSearch();
});
