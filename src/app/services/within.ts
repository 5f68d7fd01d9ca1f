/** How long a page is held up by a part of the device that doesn't answer. */
export const A_MOMENT_MS = 1000;

/** Waits for some work, but no longer than this: then there is no answer. */
export const within = <T>(ms: number, work: Promise<T>): Promise<T | undefined> =>
  Promise.race([work, new Promise<undefined>(late => setTimeout(late, ms, undefined))]);
