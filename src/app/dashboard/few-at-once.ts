import { finalize, Observable } from 'rxjs';

/** Runs at most `most` calls at the same time. Others wait their turn, and leave the queue if they are unsubscribed. */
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
