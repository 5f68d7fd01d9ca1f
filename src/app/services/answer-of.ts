import { firstValueFrom, type Observable } from 'rxjs';
import { storageVariable } from '../../environments/environment';
import { isFailure } from '../domain/reply';

/** A call's answer as a promise. If the session ends meanwhile the call emits nothing, and the answer is `none`. */
export const answerOf = <T, const None = null>(call: Observable<T>, none = null as None): Promise<T | None> =>
  firstValueFrom(call, { defaultValue: none });

/**
 * The answer of a call that only reads. If the session's token was renewed meanwhile, a failed call is repeated once with
 * the new token, as `load` does it.
 */
export async function readingOf<T>(ask: () => Observable<T | null>): Promise<T | null> {
  const token = storageVariable.authentication;
  const answer = await answerOf(ask());
  return isFailure(answer) && token !== storageVariable.authentication ? answerOf(ask()) : answer;
}
