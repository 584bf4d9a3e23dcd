import { api } from '@/core/backend';
import { withRequestTimeout } from '@/core/lifetime/within';
import { updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import type { CardReader } from '@/platform/card-reader/contract';
import { device } from '@/platform/device';
import { deviceStorage } from '@/platform/storage';
import { readerKey } from './paired-reader';

/** Registers this device as a new kiosk of the selected site. Returns false if the backend refused or didn't answer. */
export async function saveKiosk(name: string) {
  const saved = await withRequestTimeout(
    api.saveKiosk({ device_id: device.modelId, name, site_id: store.getState().selectedStore }),
  );
  if (saved === 'REQUEST_FAILED' || !saved.id) return false;
  const { id, site_id, device_id, stripe_location_id } = saved;
  const kiosk = { kiosk_id: id, name: saved.name, site_id, device_id, stripe_location_id };
  // The backend knows a terminal only for the kiosk that it was registered with, so the earlier one is dropped.
  store.dispatch(updateKioskData({ ...kiosk, reader_id: undefined, terminal_id: undefined }));
  return true;
}

/** Remembers the connected reader as the paired one, and registers it with the backend. Returns whether that succeeded. */
export async function connectPaymentTerminal({ serialNumber }: CardReader) {
  const { kiosk_id } = store.getState().kioskMode;
  deviceStorage.write(readerKey, serialNumber);
  const terminal =
    kiosk_id && (await withRequestTimeout(api.connectPaymentTerminal({ kioskId: kiosk_id, readerId: serialNumber })));
  if (!terminal || terminal === 'REQUEST_FAILED' || !terminal.id) return false;
  store.dispatch(updateKioskData({ reader_id: serialNumber, terminal_id: terminal.id }));
  return true;
}
