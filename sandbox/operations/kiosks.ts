/*
 * Registers kiosks and their card terminals, and tells a kiosk which site it stands at. A kiosk
 * has to be created before it can get terminals, connection tokens or its site, since those routes
 * look it up with kioskOf, which refuses an unknown id. Terminals are kept inside the kiosk's
 * record, but replies about kiosks leave them out.
 */
import { findById } from '@/core/model/id';
import type { KioskRecord } from '@/core/model/kiosk';
import { nextId } from '../records';
import { kioskHomeScreen } from '../records/home-screens';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { routes } from './routes';

export const kiosks = (sandbox: Sandbox) => {
  const kioskOf = (id: string | undefined) => {
    // The query of /sites may lack an id, which is looked up as null.
    const kiosk = findById(sandbox.records.kiosks, id ?? null);
    if (!kiosk) throw new Refusal('INVALID_KIOSK', 'There is no such kiosk.');
    return kiosk;
  };
  // Builds a copy without the terminals; the stored kiosk keeps its list.
  const withoutTerminals = ({ terminals, ...kiosk }: ReturnType<typeof kioskOf>): KioskRecord => kiosk;
  return routes()
    .get('/kiosks', (c) => c.json({ kiosks: sandbox.records.kiosks.map(withoutTerminals) }))
    .post('/kiosks', async (c) => {
      const asked = await c.req.json<Pick<KioskRecord, 'device_id' | 'name' | 'site_id'>>();
      const { records } = sandbox;
      const site = findById(records.sites, asked.site_id);
      // Checked before an id is taken or anything is stored, so a refused request leaves no trace.
      if (!site || !asked.name) throw new Refusal('INVALID_KIOSK', 'A kiosk has a name and a site.');
      // The id comes after the request's members and wins over one sent along. The location
      // follows from the site: kiosks at site 3 all get tml_3.
      const kiosk = { ...asked, id: nextId(records), stripe_location_id: `tml_${site.id}`, terminals: [] };
      records.kiosks.push(kiosk);
      return c.json(withoutTerminals(kiosk));
    })
    .get('/kiosks/:kiosk', (c) => {
      const kiosk = findById(sandbox.records.kiosks, c.req.param('kiosk'));
      // An unknown kiosk is a normal answer here, a plain text in JSON, where the other kiosk
      // routes refuse.
      return c.json(kiosk ? withoutTerminals(kiosk) : 'DOES_NOT_EXIST');
    })
    .post('/kiosks/:kiosk/terminals', async (c) => {
      const terminal = { id: nextId(sandbox.records), ...(await c.req.json()) };
      kioskOf(c.req.param('kiosk')).terminals.push(terminal);
      return c.json(terminal);
    })
    .post('/kiosks/:kiosk/terminals/connection_tokens', (c) => {
      const { id } = kioskOf(c.req.param('kiosk'));
      // Kiosk 4 and a next id of 17 give pst_4_17.
      return c.json({ secret: `pst_${id}_${nextId(sandbox.records)}` });
    })
    .get('/sites', (c) => {
      const kiosk = kioskOf(c.req.query('kiosk_id'));
      const site = findById(sandbox.records.sites, kiosk.site_id);
      // The home screen is added to a copy, so the site in the records stays without it. The app
      // gets a list even though a kiosk has one site.
      return c.json({ sites: [{ ...site, home_screen: kioskHomeScreen(sandbox.picture) }] });
    });
};
