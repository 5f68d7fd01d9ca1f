/** How long a page waits for a part of the phone or browser that may not answer, such as its storage. */
export const A_MOMENT_MS = 1000;

/** Waits for some work, but not longer than this. Then resolves to undefined. */
export const within = <T>(ms: number, work: Promise<T>): Promise<T | undefined> =>
  Promise.race([work, new Promise<undefined>(late => setTimeout(late, ms, undefined))]);
