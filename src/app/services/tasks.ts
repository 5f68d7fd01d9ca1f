/** Resolves in a new task, so that the page can react to the user before the code goes on. */
export const task = () => new Promise<void>(resolve => setTimeout(resolve));

/** A single channel for all calls: the browser takes long to remove many of them. */
const { port1, port2 } = new MessageChannel();
const waiting: (() => void)[] = [];
port2.onmessage = () => waiting.shift()!();

/** The same for code that also runs while the page is hidden. Browsers delay the timers of hidden pages. */
export const hiddenTask = () =>
  new Promise<void>(resolve => {
    waiting.push(resolve);
    port1.postMessage(null);
  });

/** Goes through a long list, `few` rows in each task, so that the page can react to the user in between. */
export async function inParts<T, R>(rows: readonly T[], few: number, make: (part: readonly T[]) => R): Promise<R[]> {
  const made: R[] = [];
  for (let at = 0; at < rows.length; at += few) {
    if (at) await hiddenTask();
    made.push(make(rows.slice(at, at + few)));
  }
  return made;
}
