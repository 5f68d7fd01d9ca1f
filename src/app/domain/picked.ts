/** Some of a record's values. */
export const picked = <T extends object, K extends keyof T>(record: T, keys: readonly K[]): Pick<T, K> =>
  Object.fromEntries(keys.map(key => [key, record[key]])) as Pick<T, K>;
