/** Some of a record's values: for example those that the user has changed, to lay them over the record as it is stored now. */
export const picked = <T extends object, K extends keyof T>(record: T, keys: readonly K[]): Pick<T, K> =>
  Object.fromEntries(keys.map(key => [key, record[key]])) as Pick<T, K>;
