/** What a table holds for a word that comes from outside. "constructor" is no entry, though every object has one. */
export const own = <T>(table: Readonly<Record<string, T>> | null | undefined, word: string | null | undefined) =>
  table && typeof word === 'string' && Object.hasOwn(table, word) ? table[word] : undefined;
