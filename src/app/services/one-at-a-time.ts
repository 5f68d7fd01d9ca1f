/** Does one thing at a time: a second press does nothing until the first is done, however it ends. */
export function oneAtATime() {
  let busy = false;
  return async <T>(work: () => Promise<T>): Promise<T | undefined> => {
    if (busy) return undefined;
    busy = true;
    return work().finally(() => (busy = false));
  };
}
