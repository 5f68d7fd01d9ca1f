import { inject, Injectable, linkedSignal } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import type { StudentCardRecord } from '../interfaces/parent';
import { Session } from '../services/session';

/**
 * The child whose pages are open. It stays in memory: nothing could read it once the page is gone. Another parent may
 * sign in on the same page, and finds none.
 */
@Injectable({ providedIn: 'root' })
export class ChosenChild {
  readonly card = linkedSignal<number, StudentCardRecord | null>({
    source: inject(Session).number,
    computation: () => null,
  });
}

/** Without a child there is nothing to show: it is chosen first. */
export const withChild: CanActivateFn = () =>
  !!inject(ChosenChild).card() || inject(Router).parseUrl('/student-dashboard');
