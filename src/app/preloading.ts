import { Injectable } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { firstValueFrom, from, type Observable } from 'rxjs';
import { loadIcons } from './components/icon/icon';

const HEAD_START_MS = 2000;

/** Loads the icons and the other screens one after another, once the first one has had the line for itself. */
@Injectable({ providedIn: 'root' })
export class Preloading implements PreloadingStrategy {
  private last: Promise<unknown> = new Promise(resolve => setTimeout(resolve, HEAD_START_MS)).then(loadIcons);

  preload(_: Route, load: () => Observable<unknown>): Observable<unknown> {
    this.last = this.last.then(() => firstValueFrom(load(), { defaultValue: null })).catch(() => null); // asked for again when it is needed
    return from(this.last);
  }
}
