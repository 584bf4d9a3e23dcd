import type { Id } from '@/core/model/id';
import ThemeMethods from '@/core/theme';

function listAt(path: string): unknown[] {
  const value = ThemeMethods.getConfig(path);
  return Array.isArray(value) ? value : [];
}

/** The brand hides an option set by its id, or by a word in its name. */
export const isHiddenSet = ({ id, name }: { id: Id; name?: string | null }) =>
  listAt('menu,hidden_modifier_ids').includes(id) ||
  listAt('menu,hidden_keywords').some((word) => name?.toLowerCase().includes(String(word).toLowerCase()));
