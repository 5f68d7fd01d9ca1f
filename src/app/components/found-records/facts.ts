import { isRecord } from '../../domain/reply';

/** Recognises the names of passwords. */
const SECRET = /passw(or)?d|pwd$|^pass$/i;

/** A value of a record with its name. */
export interface Fact {
  name: string;
  value: string;
}

/** "companyId" as "Company Id" */
const inWords = (name: string) =>
  name.replace(/(?<=[a-z])(?=[A-Z])|_/g, ' ').replace(/^[a-z]/, letter => letter.toUpperCase());

/**
 * All values of a record with their names. For a record inside the record, its own name stands before. Passwords are
 * left out.
 */
export function factsOf(record: object, before = ''): Fact[] {
  return Object.entries(record).flatMap(([key, value]) => {
    if (SECRET.test(key)) return [];
    const name = before + inWords(key);
    const parts = [value ?? ''].flat();
    return parts.some(isRecord)
      ? parts.flatMap((part, i) => factsOf(isRecord(part) ? part : { [i + 1]: part }, `${name} `))
      : { name, value: parts.join(', ') };
  });
}
