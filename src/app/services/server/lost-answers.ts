import { Injectable } from '@angular/core';

/** How many answers to what was sent have not come: the server may have done it all the same. */
@Injectable({ providedIn: 'root' })
export class LostAnswers {
  count = 0;
}
