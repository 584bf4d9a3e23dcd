import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Hono } from 'hono';
import { findById, type Id, sameId } from '@/core/model/id';
import { hasPosition } from '@/core/sites/nearest';
import { type Outcomes, outcomes, samplePassword } from '../identity/people';
import { earnCoins } from '../ordering/coins';
import { type Drivers, driverChoices } from '../ordering/partner';
import { cardProviders, switchProvider } from '../providers';
import { readerControl } from '../reader';
import { nextId } from '../records';
import { updateNotice } from '../records/company';
import { earlierOrders } from '../records/past-orders';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { type HomeStyle, homeStyles } from '../theme/screens/home';
import { type Misconduct, ways } from './misbehaviour';
import { changePrice, changeRecord } from './staff';

const invalid = (detail: string) => new Refusal('INVALID_REQUEST', detail);

type ThemeRequest = { home?: HomeStyle } & Record<string, unknown>;

/** What a developer or a test sets off. */
export const control = (sandbox: Sandbox) => {
  const { clock, events, misbehaviour } = sandbox;
  const present = () => ({
    time: new Date(clock.now()).toISOString(),
    home: sandbox.theme.home,
    switches: sandbox.theme.switches,
    location: sandbox.location,
    camera: sandbox.camera,
    drivers: sandbox.drivers,
    misbehaviour: misbehaviour.planned,
    provider: sandbox.records.company.payment_provider?.type,
    charges: sandbox.records.charges,
    stores: sandbox.records.sites.map(({ id, name, timezone }) => ({ id, name, timezone })),
    reader: sandbox.reader.state(),
    customers: sandbox.records.accounts
      .filter(({ customer }) => customer.firebase_id)
      .map(({ customer: { id, first_name, last_name } }) => ({ id, name: `${first_name} ${last_name}` })),
    signingIn: {
      ...sandbox.people.chosen,
      samplePassword,
      texts: sandbox.people.texts.slice(0, 3).map(({ number, digits }) => ({ number, digits })),
    },
  });
  return new Hono()
    .get('/', (c) => c.html(readFileSync(join(__dirname, 'page.html'), 'utf8')))
    .get('/sandbox', (c) => c.json(present()))
    .get('/sandbox/records', (c) => c.json(sandbox.records))
    .get('/sandbox/events', events.follow)
    .post('/sandbox/reset', async (c) => {
      const { time } = await c.req.json<{ time?: string }>();
      sandbox.reset(time);
      return c.json(present());
    })
    .post('/sandbox/clock', async (c) => {
      const { time } = await c.req.json<{ time: string | null }>();
      clock.set(time);
      // A menu from the future would count as newer than every one that a device keeps.
      sandbox.records.menuChanged = Math.min(sandbox.records.menuChanged, clock.seconds());
      return c.json(present());
    })
    .post('/sandbox/theme', async (c) => {
      const { home = sandbox.theme.home, ...switches } = await c.req.json<ThemeRequest>();
      if (!homeStyles.includes(home)) throw invalid(`The home is one of ${homeStyles.join(', ')}.`);
      sandbox.theme = { home, switches: { ...sandbox.theme.switches, ...switches } };
      return c.json(present());
    })
    .post('/sandbox/location', async (c) => {
      const { location } = await c.req.json<{ location: Sandbox['location'] }>();
      const isKnown = typeof location === 'string' ? ['refused', 'lost'].includes(location) : hasPosition(location);
      if (!isKnown) throw invalid('The location is a latitude and a longitude, "refused" or "lost".');
      sandbox.location = location;
      return c.json(present());
    })
    .post('/sandbox/provider', async (c) => {
      const { provider } = await c.req.json<{ provider: (typeof cardProviders)[number] }>();
      if (!cardProviders.includes(provider)) throw invalid(`The provider is one of ${cardProviders.join(', ')}.`);
      switchProvider(sandbox, provider);
      return c.json(present());
    })
    .post('/sandbox/past-orders', async (c) => {
      const { count } = await c.req.json<{ count: number }>();
      if (!Number.isInteger(count) || count < 1 || count > 5000) throw invalid('The count is from 1 to 5000.');
      const { records } = sandbox;
      const orderIds = Array.from({ length: count }, () => nextId(records));
      records.orders.unshift(...earlierOrders(records.menu, records.sites, clock.seconds(), orderIds));
      return c.json(present());
    })
    .post('/sandbox/records/:list/:id', async (c) => {
      changeRecord(sandbox.records, c.req.param('list'), c.req.param('id'), await c.req.json());
      return c.json(present());
    })
    .post('/sandbox/price', async (c) => {
      const { site, dish, more } = await c.req.json<{ site: Id; dish: Id; more: number }>();
      if (!Number.isFinite(more)) throw invalid('A price changes by an amount.');
      changePrice(sandbox, site, dish, more);
      return c.json(present());
    })
    .post('/sandbox/delete-kiosks', (c) => {
      sandbox.records.kiosks = [];
      return c.json(present());
    })
    .post('/sandbox/reader', async (c) => {
      readerControl(sandbox.reader, await c.req.json());
      return c.json(present());
    })
    .post('/sandbox/misbehave', async (c) => {
      const asked = await c.req.json<Misconduct>();
      if (!ways.includes(asked.how)) throw invalid(`A request goes wrong in one of these ways: ${ways.join(', ')}.`);
      misbehaviour.plan({ ...asked, path: asked.path ?? '' });
      return c.json(present());
    })
    .post('/sandbox/behave', (c) => {
      misbehaviour.end();
      return c.json(present());
    })
    .post('/sandbox/notice', async (c) => {
      const { notice } = await c.req.json<{ notice: 'optional' | 'required' | null }>();
      sandbox.records.notice = notice && updateNotice(notice === 'required');
      return c.json(present());
    })
    .post('/sandbox/message', async (c) => {
      const { kind, data } = await c.req.json<{ kind: 'message' | 'opened-message'; data: Record<string, string> }>();
      await events.send({ kind, data });
      return c.json(present());
    })
    .post('/sandbox/camera', async (c) => {
      const { camera } = await c.req.json<{ camera: Sandbox['camera'] }>();
      if (!['allowed', 'refused'].includes(camera)) throw invalid('The camera is "allowed" or "refused".');
      sandbox.camera = camera;
      return c.json(present());
    })
    .post('/sandbox/drivers', async (c) => {
      const { drivers } = await c.req.json<{ drivers: Drivers }>();
      if (!driverChoices.includes(drivers)) throw invalid(`The drivers are one of ${driverChoices.join(', ')}.`);
      sandbox.drivers = drivers;
      return c.json(present());
    })
    .post('/sandbox/code', async (c) => {
      const { text } = await c.req.json<{ text: string }>();
      await events.send({ kind: 'code', text });
      return c.json(present());
    })
    .post('/sandbox/link', async (c) => {
      const { url } = await c.req.json<{ url: string }>();
      await events.send({ kind: 'link', url });
      return c.json(present());
    })
    .post('/sandbox/sign-in', async (c) => {
      const { customer: id } = await c.req.json<{ customer: Id | null }>();
      const account = sandbox.records.accounts.find(({ customer }) => sameId(customer.id, id));
      const person = sandbox.people.where((user) => user.id === account?.customer.firebase_id);
      if (id !== null && !person) throw invalid(`There is no customer ${id} who can sign in.`);
      await events.send({ kind: 'sign-in', user: person?.user ?? null });
      return c.json(present());
    })
    .post('/sandbox/signing-in', async (c) => {
      const chosen = { ...sandbox.people.chosen, ...(await c.req.json<Partial<Outcomes>>()) };
      for (const key of ['provider', 'code'] as const) {
        const possible: readonly string[] = outcomes[key];
        if (!possible.includes(chosen[key])) throw invalid(`The ${key} is one of ${possible.join(', ')}.`);
      }
      sandbox.people.chosen = chosen;
      return c.json(present());
    })
    .post('/sandbox/earn', async (c) => {
      const { customer: id, coins } = await c.req.json<{ customer: Id; coins: number }>();
      const account = sandbox.records.accounts.find(({ customer }) => sameId(customer.id, id));
      if (!account || !Number.isInteger(coins)) throw invalid('A known customer earns a whole number of coins.');
      earnCoins(account, coins, sandbox.records.statuses);
      return c.json(present());
    })
    .post('/sandbox/run', (c) => {
      const next = findById(sandbox.records.lockedPromotions, 'run-ten')?.rules?.find(({ completed }) => !completed);
      if (!next) throw invalid('The challenge is complete already.');
      next.completed = true;
      return c.json(present());
    })
    .post('/sandbox/crash', async (c) => {
      await events.send({ kind: 'crash' });
      return c.json(present());
    });
};
