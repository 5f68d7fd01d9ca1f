/** Ends in another task: the page can answer before what follows. */
export const task = () => new Promise<void>(resolve => setTimeout(resolve));

/** One for all: the browser takes long to clear away many. */
const { port1, port2 } = new MessageChannel();
const waiting: (() => void)[] = [];
port2.onmessage = () => waiting.shift()!();

/** The same for what a hidden page does too: its timers come late. */
export const hiddenTask = () =>
  new Promise<void>(resolve => {
    waiting.push(resolve);
    port1.postMessage(null);
  });

/** Goes through a long list, `few` rows in a task: the page can answer in between. */
export async function inParts<T, R>(rows: readonly T[], few: number, make: (part: readonly T[]) => R): Promise<R[]> {
  const made: R[] = [];
  for (let at = 0; at < rows.length; at += few) {
    if (at) await hiddenTask();
    made.push(make(rows.slice(at, at + few)));
  }
  return made;
}
