import { type Id, sameId } from '@/core/model/id';
import { isAvailableAt, siteEntry } from '@/core/model/menu';
import { readAmount, roundToCents } from '@/core/model/money';
import type { Records } from '../records';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';

/** The lists of records that staff work on. */
const lists = ['sites', 'promotions', 'lockedPromotions'] as const;

type List = (typeof lists)[number];

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The record with the changes in it: a list is replaced whole, and null takes a member away. */
function changed(record: unknown, changes: unknown): unknown {
  if (!isRecord(changes)) return changes;
  const next = isRecord(record) ? { ...record } : {};
  for (const [name, value] of Object.entries(changes)) {
    if (value === null) delete next[name];
    else next[name] = changed(next[name], value);
  }
  return next;
}

/** Staff change a record, as a store's `{ status: { pickup: { asap: false, timed: false } } }` to pause pickup. */
export function changeRecord(records: Records, list: string, id: Id, changes: object) {
  if (!lists.some((known) => known === list)) throw new Refusal('INVALID_REQUEST', `Staff change ${lists.join(', ')}.`);
  const all: { id: Id }[] = records[list as List];
  const index = all.findIndex((record) => sameId(record.id, id));
  if (index < 0) throw new Refusal('INVALID_REQUEST', `There is no "${id}" in ${list}.`);
  all[index] = changed(all[index], changes) as { id: Id };
}

/** Staff ask so much more, or less, for each size of a dish. */
export function changePrice({ records, clock }: Sandbox, site: Id, dish: Id, more: number) {
  const products = records.menu.flatMap(({ products = [] }) => products).filter(({ id }) => sameId(id, dish));
  const entries = products
    .flatMap(({ variations = [] }) => variations)
    .filter((variation) => isAvailableAt(variation, site))
    .flatMap((variation) => siteEntry(variation, site) ?? []);
  if (entries.length === 0) throw new Refusal('INVALID_REQUEST', `Store ${site} has no dish ${dish}.`);
  for (const entry of entries) {
    const price = roundToCents(readAmount(entry.price) + more);
    entry.price = typeof entry.price === 'string' ? price.toFixed(2) : price;
  }
  records.menuChanged = clock.seconds();
}
