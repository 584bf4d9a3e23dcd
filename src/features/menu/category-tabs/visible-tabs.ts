import { plainText } from '@/core/model/character-references';
import { hasId, type Id } from '@/core/model/id';
import { configured } from '@/core/theme';
import type { Tab } from './tab-bar';

type Row = { id: Id; list_id?: Id; name: string };

/** A tab and the position of what it stands for, among all that it could stand for. */
export type PlacedTab = Tab & { row: number };

/** The tabs of some categories, without those that the brand keeps out of the tabs. */
export const visibleTabs = (rows: readonly Row[]): PlacedTab[] =>
  rows
    .map(({ id, list_id, name }, row) => ({ key: list_id ?? id, id, name: plainText(name), row }))
    .filter(({ id }) => !hasId(configured<Id[]>('menu,hidden_category_tabs', []), id));
