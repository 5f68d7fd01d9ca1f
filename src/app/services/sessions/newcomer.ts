import { computed, inject, Injectable, signal } from '@angular/core';
import { Session } from '../session';
import { stored } from '../stored';

/** A new user who has no account yet: the phone number whose code the server has just confirmed. */
@Injectable({ providedIn: 'root' })
export class Newcomer {
  private readonly session = inject(Session);
  private readonly kept = stored('PhoneNumber');
  private readonly confirmed = signal('');
  /** Whom the login is for once the account is there. */
  readonly last = this.confirmed.asReadonly();

  /** Empty after a login, after a return to the login page, and after a reload. */
  readonly number = computed(() => (!this.session.active() && this.confirmed() === this.kept() ? this.kept() : ''));

  welcome(number: string) {
    this.confirmed.set(number);
    this.kept.set(number);
  }
}
