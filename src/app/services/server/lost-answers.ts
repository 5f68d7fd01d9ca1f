import { Injectable } from '@angular/core';

/** Counts calls that save something and got no answer: the server may have saved it all the same. */
@Injectable({ providedIn: 'root' })
export class LostAnswers {
  count = 0;
}
