const AFTERWARDS_MS = 1000;
const making = new Map<string, Promise<void>>();

/** Makes a file. Who presses again while it is made, or as soon as it is there, gets this one file. */
export function once(file: unknown, make: () => Promise<void>): Promise<void> {
  const key = JSON.stringify(file);
  let made = making.get(key);
  if (!made) {
    made = make().finally(() => setTimeout(() => making.delete(key), AFTERWARDS_MS));
    making.set(key, made);
  }
  return made;
}
