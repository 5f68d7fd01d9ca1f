/**
 * Looks up a word from outside in a table. Finds only the table's own entries: every object also has a member
 * "constructor".
 */
export const lookUp = <T>(table: Readonly<Record<string, T>> | null | undefined, word: string | null | undefined) =>
  table && typeof word === 'string' && Object.hasOwn(table, word) ? table[word] : undefined;
