import { inject, Injectable, linkedSignal } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import type { StudentCardRecord } from '../interfaces/parent';
import { Session } from '../services/session';

/** The child whose pages are open. It is never stored on the device, and is forgotten when somebody else signs in. */
@Injectable({ providedIn: 'root' })
export class ChosenChild {
  readonly card = linkedSignal<number, StudentCardRecord | null>({
    source: inject(Session).number,
    computation: () => null,
  });
}

/** Sends parents to the list of their children if they have not chosen one yet. */
export const withChild: CanActivateFn = () =>
  !!inject(ChosenChild).card() || inject(Router).parseUrl('/student-dashboard');
