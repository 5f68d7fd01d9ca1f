import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { AjaxService } from '../ajax.service';
import { answerOf } from '../answer-of';
import { Preferences } from '../lists/preferences';
import { Session } from '../session';

/** The smallest number at the end of an id. */
const FIRST = 100;
const MOST_TRIES = 900;

type IdState = 'free' | 'taken' | 'away';

/** Makes ids for new vehicles: the company's id, and a random number that no vehicle has yet. */
@Injectable({ providedIn: 'root' })
export class VehicleId {
  private readonly ajax = inject(AjaxService);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  /**
   * An id that no vehicle has, or null if none can be found. `check` asks the server about an id. A dealer gives the
   * customer's company and range.
   */
  async draw(
    check: (id: string) => Observable<IdState> = this.check,
    { company = this.session.company(), range = 0 } = {},
  ): Promise<string | null> {
    const tried = new Set<number>();
    while (tried.size < MOST_TRIES) {
      const number = another(tried, range || (await this.range(company)));
      if (!number) return null;
      tried.add(number);
      const state = await answerOf(check(company + number), 'away');
      if (state === 'free') return company + number;
      if (state === 'away') return null;
    }
    return null;
  }

  private check = (id: string): Observable<IdState> =>
    this.ajax.ajaxGetWithString(address`${serverUrl.web}/device/validate/vin?vin=${id}`).pipe(
      map(reply => {
        // the server says whether there is a vehicle with this id
        if (reply === 'available') return 'taken';
        return reply === 'notavailable' ? 'free' : 'away';
      }),
    );

  /** How many numbers there are for the company's ids. */
  private async range(company: string): Promise<number> {
    const range = Math.floor(Number(await answerOf(this.preferences.get('vinGenerationValue', company))));
    return range > 0 ? range : 1;
  }
}

/** A number that has not been tried; none is left once all have. */
function another(tried: ReadonlySet<number>, range: number): number | undefined {
  const isLeft = (number: number) => !tried.has(number);
  const drawn = FIRST + Math.floor(Math.random() * range);
  if (isLeft(drawn)) return drawn;
  // if the random number was tried before, the next free one; after the last number, from the first on
  for (let i = 1; i < range; i++) {
    const next = FIRST + ((drawn - FIRST + i) % range);
    if (isLeft(next)) return next;
  }
  return undefined;
}
