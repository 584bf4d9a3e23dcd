import { api } from '@/core/backend';
import { readerKey } from '@/core/kiosk/paired-reader';
import { navigation } from '@/core/navigation';
import { updateKioskData, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import * as cardReader from '@/platform/card-reader';
import { device } from '@/platform/device';
import { deviceStorage } from '@/platform/storage';
import { checkKiosk, getAndroidPermissions } from './kiosk-checks';
import { atFirst, type StartState } from './state';

let state: StartState;
const show = (change: Partial<StartState>) => {
  state = { ...state, ...change };
};

const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(() => {
  state = atFirst;
  jest.replaceProperty(device, 'isTablet', true);
  jest.replaceProperty(device, 'manufacturer', 'Maker');
  store.dispatch(updateTheme({ config: { allowed_manufacturers_for_kiosk: ['maker'] } }));
});

test.each<[string, boolean | null, number | undefined, string | undefined, unknown, boolean, boolean]>([
  ['a tablet that was never asked', null, undefined, undefined, null, true, false],
  ['a tablet that said no', false, undefined, undefined, null, false, false],
  ['a kiosk with a reader', true, undefined, 'r-1', null, false, true],
  ['a kiosk without a reader', true, undefined, undefined, null, true, false],
  ['a kiosk that the backend knows', true, 3, undefined, { id: 3 }, false, true],
  ['a kiosk whose backend is out of reach', true, 3, 'r-1', 'REQUEST_FAILED', false, true],
  ['a kiosk that the backend has deleted', true, 3, 'r-1', 'DOES_NOT_EXIST', true, false],
])('%s', async (_name, enabled, kiosk_id, reader, answer, isOffered, hasReader) => {
  store.dispatch(updateKioskData({ enabled, kiosk_id }));
  deviceStorage.remove(readerKey);
  if (reader) deviceStorage.write(readerKey, reader);
  jest.spyOn(api, 'checkIfKioskExists').mockImplementation((async () => answer) as never);
  checkKiosk(show);
  await settle();
  expect(state).toMatchObject({ showKioskModal: isOffered, isReaderConnected: hasReader });
  expect(deviceStorage.read(readerKey)).toBe(answer === 'DOES_NOT_EXIST' ? undefined : reader);
});

test.each<[unknown, string, boolean]>([
  [['other', 'maker'], 'Maker', true],
  ['other, maker', 'Maker', true],
  ['other', 'Maker', false],
  [['Maker'], 'Maker', false],
  ['other, maker', '', false],
  [undefined, 'Maker', false],
])('the makers %j offer kiosk mode on a tablet by "%s": %s', (makers, maker, isOffered) => {
  jest.replaceProperty(device, 'manufacturer', maker);
  store.dispatch(updateTheme({ config: { allowed_manufacturers_for_kiosk: makers } }));
  store.dispatch(updateKioskData({ enabled: null, kiosk_id: undefined }));
  checkKiosk(show);
  expect(state.showKioskModal).toBe(isOffered);
});

test.each([
  ['granted', 1, undefined],
  ['no-location', 0, undefined],
  ['no-bluetooth', 0, 'Permission error'],
] as const)('permissions for the card reader: %s', async (answer, opened, title) => {
  let leave = () => {};
  const ask = jest.spyOn(navigation, 'ask').mockReturnValue(
    new Promise((resolve) => {
      leave = () => resolve(undefined);
    }),
  );
  jest.spyOn(cardReader, 'askReaderPermissions').mockResolvedValue(answer);
  const over = getAndroidPermissions(show);
  await settle();
  expect(ask).toHaveBeenCalledTimes(opened);
  expect(state.message?.title).toBe(title);
  expect(state.showKioskModal).toBe(opened === 0);
  leave();
  await over;
  expect(state.showKioskModal).toBe(true);
});
