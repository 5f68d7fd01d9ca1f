import { DestroyRef, inject, Injectable, signal } from '@angular/core';

const MINUTE_MS = 60_000;

/** The time for texts such as "07:56 ago". What reads it is drawn anew each minute. */
@Injectable({ providedIn: 'root' })
export class Minute {
  private readonly passed = signal(0);

  constructor() {
    const turns = setInterval(() => this.passed.update(n => n + 1), MINUTE_MS);
    inject(DestroyRef).onDestroy(() => clearInterval(turns));
  }

  now(): Date {
    this.passed();
    return new Date();
  }
}
