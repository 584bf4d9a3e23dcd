import { type Id, sameId } from './id';

declare global {
  interface Array<T> {
    /** The entries whose id, as text, is the given one. */
    filterById(id: Id | null | undefined): T[];
  }
}

/** Gives every list `filterById`, out of sight of `for…in`. */
export function installListLookup() {
  Object.defineProperty(Array.prototype, 'filterById', {
    configurable: true,
    writable: true,
    enumerable: false,
    value(this: ({ id?: Id | null } | null | undefined)[], id: Id | null | undefined) {
      return this.filter((entry) => sameId(entry?.id, id));
    },
  });
}
