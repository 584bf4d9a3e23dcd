/** An id as the backend sends it: site ids come as numbers and are kept as text, menu ids are numbers. */
export type Id = number | string;

type MaybeId = Id | null | undefined;

const idText = (id: MaybeId) => (id === null || id === undefined ? undefined : String(id));

/** Whether two ids name the same record: the number 5 and the text "5" do. Two missing ids count as equal. */
export const sameId = (a: MaybeId, b: MaybeId) => idText(a) === idText(b);

export const hasId = (ids: readonly Id[] | null | undefined, id: MaybeId) =>
  (ids ?? []).some((each) => sameId(each, id));

export const findById = <T extends { id?: MaybeId }>(list: readonly T[] | null | undefined, id: MaybeId) =>
  (list ?? []).find((entry) => sameId(entry?.id, id));
