/** Waits for some work, but no longer than this: then there is no answer. */
export const within = <T>(ms: number, work: Promise<T>): Promise<T | undefined> =>
  Promise.race([work, new Promise<undefined>(late => setTimeout(late, ms, undefined))]);
