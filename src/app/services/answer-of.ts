import { firstValueFrom, type Observable } from 'rxjs';

/** A call's answer as a promise. If the session ends meanwhile the call emits nothing, and the answer is `none`. */
export const answerOf = <T, const None = null>(call: Observable<T>, none = null as None): Promise<T | None> =>
  firstValueFrom(call, { defaultValue: none });
