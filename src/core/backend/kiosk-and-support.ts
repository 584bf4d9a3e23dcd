import type { Id } from '@/core/model/id';
import type { KioskRecord } from '@/core/model/kiosk';
import type { HomeElement } from '@/core/model/site';
import type { SupportFormDefinition, SupportFormSubmission } from '@/core/model/support';
import { device } from '@/platform/device';
import { settings } from '@/platform/settings';
import { headers, path, send } from './client';
import { clientInfo } from './client-info';
import { formLists, listOf } from './lists';

const logged = (errors: unknown) => {
  console.warn(errors);
  return 'REQUEST_FAILED' as const;
};

export const getKiosks = () =>
  send({
    name: 'getKiosks',
    path: 'kiosks.json',
    withoutVersions: true,
    read: (reply): unknown => reply,
    errors: logged,
  });

export const saveKiosk = (kiosk: Pick<KioskRecord, 'device_id' | 'name'> & { site_id: Id | null }) =>
  send({
    name: 'saveKiosk',
    method: 'POST',
    path: 'kiosks.json',
    body: kiosk,
    read: (reply): KioskRecord => reply,
    errors: logged,
  });

/** False where the backend refused, which is another thing than no reply. */
const refused = () => false as const;

export const checkIfKioskExists = (kioskId: Id) =>
  send({
    name: 'checkIfKioskExists',
    path: path`kiosks/${kioskId}.json`,
    read: (reply): KioskRecord => reply,
    errors: refused,
  });

export const connectPaymentTerminal = ({
  kioskId,
  readerId,
  readerType,
}: {
  kioskId: Id;
  readerId: string;
  readerType?: string;
}) =>
  send({
    name: 'connectTerminal',
    method: 'POST',
    path: path`kiosks/${kioskId}/terminals.json`,
    body: { reader_id: readerId, reader_type: readerType },
    read: (reply): { id: Id } => reply,
    errors: refused,
  });

type ReaderOwner = { kioskId: Id | undefined; siteId: Id | null; name: string | undefined };

export const getConnectionTokenForStripe = ({ kioskId, siteId, name }: ReaderOwner) =>
  send({
    name: 'getConnectionTokenForStripe',
    method: 'POST',
    path: path`kiosks/${kioskId}/terminals/connection_tokens.json`,
    body: { device_id: device.modelId, site_id: siteId, name },
    read: (reply): { secret: string } => reply,
    errors: refused,
  });

export const getDynamicHomeForKiosk = ({ kioskId, siteId }: { kioskId: Id; siteId: Id | null }) =>
  send({
    name: 'getDynamicHomeForKiosk',
    path: 'sites.json',
    // The version of this request's form, whatever the app's own is.
    query: { kiosk_id: kioskId, site_id: siteId, version: '1.0.3' },
    read: (reply): { sites: { home_screen?: HomeElement[] }[] } => reply,
    errors: refused,
  });

export const getForms = (company: Id) =>
  send({
    name: 'getForms',
    path: path`company/${company}/forms.json`,
    read: (reply) => listOf<SupportFormDefinition>(reply.forms, formLists),
  });

type FilledForm = Omit<SupportFormSubmission, 'id' | 'client'> & { company: Id; form_id: Id };

export const sendSupportForm = ({ company, form_id, site_id, inputs, customer }: FilledForm) =>
  send({
    name: 'sendSupportForm',
    method: 'POST',
    path: path`company/${company}/forms.json`,
    body: { id: form_id, site_id, inputs, customer, client: clientInfo() } satisfies SupportFormSubmission,
    read: () => 'SUCCESS' as const,
  });

/** Posts a crash report as it stands. It needs no token, so it works when nothing else does. */
export async function writeToCrashlog({ data }: { data: string }): Promise<Response | 'error'> {
  try {
    return await fetch(`${settings.PLENWICK_API_URL}/crashlog.json`, {
      method: 'POST',
      headers: headers(settings.CRASHLOG_KEY),
      body: data,
    });
  } catch {
    return 'error';
  }
}
