import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { AjaxService } from '../ajax.service';
import { answerOf } from '../answer-of';
import { Preferences } from '../lists/preferences';
import { Session } from '../session';

/** Ids end in a number from here on. */
const FIRST = 100;
const MOST_TRIES = 900;

/** Draws ids for new vehicles: the company's id, and a number that no vehicle has yet. */
@Injectable({ providedIn: 'root' })
export class VehicleId {
  private readonly ajax = inject(AjaxService);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  /**
   * An id that nobody has, or null where none can be had. `check` asks the server, which says "available" of an id that
   * a vehicle has and "notavailable" of one that is free. A dealer draws for a customer, from a range that is known.
   */
  async draw(
    check: (id: string) => Observable<unknown> = this.check,
    { company = this.session.company(), range = 0 } = {},
  ): Promise<string | null> {
    const tried = new Set<number>();
    while (tried.size < MOST_TRIES) {
      const number = another(tried, range || (await this.range(company)));
      if (!number) return null;
      tried.add(number);
      const answer = await answerOf(check(company + number));
      if (answer === 'notavailable') return company + number;
      if (answer !== 'available') return null;
    }
    return null;
  }

  private check = (id: string) => this.ajax.ajaxGetWithString(address`${serverUrl.web}/device/validate/vin?vin=${id}`);

  /** How many numbers the company may draw from. */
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
  // the next one above, and then from the start
  for (let i = 1; i < range; i++) {
    const next = FIRST + ((drawn - FIRST + i) % range);
    if (isLeft(next)) return next;
  }
  return undefined;
}
