/** Does one thing after the other: at once, or when what came before and takes several tasks has ended. */
export function inOrder() {
  let waiting = 0;
  let last: Promise<unknown> = Promise.resolve();
  const wait = (work: Promise<unknown>) => {
    waiting++;
    last = work.finally(() => waiting--);
  };
  return (work: () => unknown) => {
    if (waiting) return wait(last.then(work));
    const done = work();
    if (done instanceof Promise) wait(done);
  };
}
