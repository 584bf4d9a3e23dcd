import type { CategoryTimeRestriction } from './menu';

/** When one category can be ordered at the selected site. */
export type CategoryRestriction = Omit<CategoryTimeRestriction, 'site_id'> & { category_id: string };

export type CategoryRestrictionRules = {
  /** By category id, as text; every category with a restriction has an entry. */
  restrictionRules: Record<string, CategoryRestrictionRule>;
  categoryRestrictions: CategoryRestriction[];
};

export type CategoryRestrictionRule = {
  /** It can't be ordered now. */
  restricted: boolean;
  /** "hide" hides it while it is restricted. */
  restrictionRule: string;
  restrictedMessage: string;
};
