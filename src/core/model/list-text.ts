/** What stands before each name of a list in a sentence: "A, B and C". */
export function separator(position: number, count: number, last = 'and') {
  if (position === 0) return '';
  return position === count - 1 ? ` ${last} ` : ', ';
}

export const listText = (names: readonly string[], last?: 'and' | 'or') =>
  names.map((name, at) => separator(at, names.length, last) + name).join('');
