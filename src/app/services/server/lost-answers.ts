import { Injectable } from '@angular/core';

/**
 * Whether a failed call got no answer of the server. A gateway says so by 502 and 504: the server may have done all the
 * same what was asked.
 */
export const isUnanswered = (status: number) => [0, 502, 504].includes(status);

/** Counts calls that save something and got no answer: the server may have saved it all the same. */
@Injectable({ providedIn: 'root' })
export class LostAnswers {
  count = 0;
}
