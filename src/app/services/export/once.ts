import { isSame } from '../../domain/same';

const AFTERWARDS_MS = 1000;
const making = new Map<unknown, Promise<void>>();

/** Makes a file. A second press while it is made, or in the second after, makes no second one. */
export function once(file: unknown, make: () => Promise<void>): Promise<void> {
  for (const [other, made] of making) if (isSame(other, file)) return made;
  const made = make().finally(() => setTimeout(() => making.delete(file), AFTERWARDS_MS));
  making.set(file, made);
  return made;
}
