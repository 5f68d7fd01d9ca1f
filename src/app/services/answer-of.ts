import { firstValueFrom, type Observable } from 'rxjs';

/** A call's one answer. `none` stands for it where the session has ended meanwhile: then nothing comes. */
export const answerOf = <T, None = null>(call: Observable<T>, none = null as None): Promise<T | None> =>
  firstValueFrom(call, { defaultValue: none });
