import { finalize, Observable } from 'rxjs';

/** Lets `most` calls run at a time. The others wait in their order; who is no longer wanted leaves the line. */
export function fewAtOnce(most: number) {
  const waiting = new Set<() => void>();
  let running = 0;
  const next = () => {
    const [start] = waiting;
    if (!start || running >= most) return;
    waiting.delete(start);
    running++;
    start();
  };
  return <T>(call: Observable<T>) =>
    new Observable<T>(caller => {
      const ended = finalize<T>(() => {
        running--;
        next();
      });
      const start = () => caller.add(call.pipe(ended).subscribe(caller));
      waiting.add(start);
      next();
      return () => waiting.delete(start);
    });
}
