import { inject, Injectable } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { onAppRest } from './platform/app-rest';
import { Network } from './platform/network';

/** Shorter looks at something else need no new data. */
const AWAY_MS = 60_000;

/** Counts the pauses in which others may have changed what the screens show, without the app being told. */
@Injectable({ providedIn: 'root' })
export class Pauses {
  private readonly network = inject(Network);
  private hiddenAt?: number;

  /** How many have ended. */
  readonly ended = new BehaviorSubject(0);

  constructor() {
    const look = () => this.look();
    onAppRest(look, look);
  }

  /** Ends a pause: the user or the live connection is back. */
  end() {
    this.ended.next(this.ended.value + 1);
  }

  private look() {
    if (document.visibilityState === 'hidden') return void (this.hiddenAt ??= Date.now());
    if (!this.hiddenAt || !this.network.online()) return;
    const away = Date.now() - this.hiddenAt;
    this.hiddenAt = undefined;
    if (away >= AWAY_MS) this.end();
  }
}
