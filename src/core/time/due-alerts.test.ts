import type { SiteAlert } from '@/core/model/company';
import { dueAlerts } from './due-alerts';

const alert = (id: number, change: Partial<SiteAlert> = {}): SiteAlert => ({
  id,
  type: 'alert_on_load',
  sites: ['7'],
  dates: [],
  name: 'Notice',
  message: '',
  timeout: 60,
  ...change,
});

const now = new Date(2026, 11, 25, 12, 0);
const minutesAgo = (minutes: number) => new Date(now.getTime() - minutes * 60_000);

beforeEach(() => jest.useFakeTimers({ now }));
afterEach(() => jest.useRealTimers());

test('each alert is judged by its own site, kind and dates', () => {
  const alerts = [
    alert(1, { dates: ['24 December'] }),
    alert(2),
    alert(3, { dates: ['1 January', '25 december'] }),
    alert(4, { sites: ['8'] }),
    alert(5, { type: 'allergen_notice' }),
  ];
  expect(dueAlerts(alerts, { type: 'alert_on_load', siteId: 7 }).map(({ id }) => id)).toEqual([2, 3]);
});

test('a seen alert rests until its time-out is over, also after a restart', () => {
  const seen = [
    { id: 1, timestamp: minutesAgo(59) },
    { id: '2', timestamp: minutesAgo(59).toISOString() },
    { id: 3, timestamp: minutesAgo(60).toISOString() },
    { id: 4, timestamp: minutesAgo(90) },
    { id: 4, timestamp: minutesAgo(1) }, // an earlier showing, whatever it says
  ];
  const alerts = [1, 2, 3, 4, 5].map((id) => alert(id));
  const due = (list?: typeof seen) => dueAlerts(alerts, { type: 'alert_on_load', siteId: '7', seen: list });
  expect(due(seen).map(({ id }) => id)).toEqual([3, 4, 5]);
  expect(due()).toHaveLength(5);
});

test('an alert without a time-out is seen once; with null or 0, every time', () => {
  const alerts = [undefined, null, 0].map((timeout, id) => alert(id, { timeout }));
  const seen = alerts.map(({ id }) => ({ id, timestamp: minutesAgo(id === 0 ? 100_000 : 0) }));
  expect(dueAlerts(alerts, { type: 'alert_on_load', siteId: 7, seen }).map(({ id }) => id)).toEqual([1, 2]);
});
