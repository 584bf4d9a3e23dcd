import ThemeMethods from '.';

/** Remembers what a function makes of a record until the theme or the mode changes. */
export function untilThemeChanges<Record, Made>(make: (record: Record) => Made): (record: Record) => Made {
  const made = new Map<string, Made>();
  let revision: number | undefined;
  return (record) => {
    if (revision !== ThemeMethods.revision()) {
      revision = ThemeMethods.revision();
      made.clear();
    }
    const key = JSON.stringify(record);
    let answer = made.get(key);
    if (answer === undefined) {
      answer = make(record);
      made.set(key, answer);
    }
    return answer;
  };
}
