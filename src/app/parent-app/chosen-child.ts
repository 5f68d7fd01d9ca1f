import { inject, Injectable, signal } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import type { StudentCardRecord } from '../interfaces/parent';

/** The child whose pages are open. It stays in memory: nothing could read it once the page is gone. */
@Injectable({ providedIn: 'root' })
export class ChosenChild {
  readonly card = signal<StudentCardRecord | null>(null);
}

/** Without a child there is nothing to show: it is chosen first. */
export const withChild: CanActivateFn = () =>
  !!inject(ChosenChild).card() || inject(Router).parseUrl('/student-dashboard');
