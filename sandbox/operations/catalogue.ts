/*
 * Answers the app's questions about the company: its menu, sites, theme, alerts, promotions,
 * messages and time. Most handlers wrap a sandbox record in the object that the app expects,
 * without changing it. The menu, the promotions and the messages first look for the asking
 * account, so one path can answer a guest and a signed-in customer differently.
 */
import { hasId, type Id } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import { withQuotes } from '../ordering/partner';
import { inbox } from '../records/messages';
import type { Sandbox } from '../sandbox';
import { createTheme } from '../theme';
import { offeredPromotions } from './promotions';
import { askingAccount, given, routes } from './routes';

/**
 * Copies each category and product instead of marking the shared menu, so one customer's
 * favourites can't show up in somebody else's answer. A category without products keeps undefined
 * there, which JSON leaves out.
 */
const withFavourites = (menu: Category[], favourites: Id[]): Category[] =>
  menu.map((category) => ({
    ...category,
    products: category.products?.map((product) => ({ ...product, favourite: hasId(favourites, product.id) })),
  }));

export const catalogue = (sandbox: Sandbox) => {
  const { clock, picture } = sandbox;
  return routes()
    .get('/company', (c) => c.json({ company: sandbox.records.company }))
    .get('/company/:company/appstatus', (c) => c.json({ appstatus: sandbox.records.notice }))
    .get('/company/:company/theme', (c) => c.json({ theme: { json: createTheme(picture, sandbox.theme) } }))
    .get('/company/:company/alerts', (c) => c.json({ alerts: sandbox.records.alerts }))
    .get('/company/:company/sites', (c) =>
      c.json({ sites: withQuotes(sandbox.records.sites, sandbox.drivers, c.req.query('place_id')) }),
    )
    .get('/company/:company/catalog/lastupdate', (c) => c.json({ last_update: sandbox.records.menuChanged }))
    .get('/company/:company/catalog', (c) => {
      // A guest has no account and gets the same menu with an empty list of favourites, not a
      // refusal.
      const account = askingAccount(sandbox, c, given(c.req.query('customer_id')));
      return c.json({ catalog: withFavourites(sandbox.records.menu, account?.favourites ?? []) });
    })
    .get('/company/:company/time', (c) => c.json({ time: clock.seconds() }))
    .get('/company/:company/upsells', (c) => c.json({ upsells: sandbox.records.upsells }))
    .get('/company/:company/promotions', (c) => {
      const account = askingAccount(sandbox, c, given(c.req.query('customer_id')));
      // The ids arrive as one text: "7,9" becomes ['7', '9']. A missing text has to become an
      // empty list before the split, because splitting an empty text gives a list with one empty
      // id.
      return c.json(offeredPromotions(sandbox.records, account, given(c.req.query('ids'))?.split(',') ?? []));
    })
    .get('/company/:company/statuses', (c) => c.json({ statuses: sandbox.records.statuses }))
    .get('/company/:company/messages', (c) => {
      const account = askingAccount(sandbox, c, given(c.req.query('customer_id')));
      return c.json({ messages: inbox(picture, clock.seconds(), Boolean(account)) });
    });
};
