import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import type { Observable } from 'rxjs';
import { app } from '../environments/environment';
import { receive } from './domain/receive';
import type { LiveVehicleRecord } from './interfaces/live';
import { answerOf } from './services/answer-of';
import { CommonService } from './services/common.service';
import { Screens } from './services/screens';
import { Session } from './services/session';
import { stored } from './services/stored';
import { Texts } from './services/texts';
import { ShareLinkApi } from './share-link-api';

const PERIOD = /^[\d-]+(T|%20| )[\d:.]+#[\d-]+(T|%20| )[\d:.]+$/;

type Link = NonNullable<ReturnType<typeof readLink>>;

/**
 * Reads a long link. It has the address of a page and then, as parts of the path: vehicle, period, product mode,
 * company, token and sometimes a colour.
 */
export function readLink(fullURL: string) {
  const parts = fullURL.split('/');
  const at = parts.findIndex(part => PERIOD.test(part));
  const [vin, period, , company, token, color = ''] = parts.slice(at - 1);
  return at > 0 && token ? { vin, period, company, token, color } : null;
}

/** Shows a vehicle's track to people who have opened a share link and have no login. */
@Injectable({ providedIn: 'root' })
export class ShareLink {
  private readonly api = inject(ShareLinkApi);
  private readonly common = inject(CommonService);
  private readonly screens = inject(Screens);
  private readonly session = inject(Session);
  private readonly router = inject(Router);
  private readonly texts = inject(Texts);

  async open(id: string): Promise<void> {
    const { t } = this.texts;
    const ask = async <T>(question: () => Observable<T | 'refused' | 'away'>) => {
      for (;;) {
        const reply = await answerOf(question(), 'refused' as const);
        if (reply !== 'away') return reply;
        const message = t('The server cannot be reached. Try again in a moment.');
        await this.common.ask({ header: t('Warning!'), message, buttons: ['Retry'] });
      }
    };

    // the page and its map come while the server is asked
    void Promise.allSettled([this.screens.get('trackhistory')?.load(), import('./services/map/openlayer-map.service')]);
    const long = id ? await ask(() => this.api.full(id)) : 'refused';
    const link = long === 'refused' ? null : readLink(long.fullURL ?? '');
    if (!link) return this.refuse();

    this.session.visit(link.token, link.company);
    const vehicle = await ask(() => this.api.vehicle(link.company, link.vin));
    if (vehicle === 'refused') return this.refuse();
    if (vehicle !== 'expired') await this.show(vehicle, link);
  }

  private async refuse() {
    await this.router.navigateByUrl('/wrong-link', { skipLocationChange: true });
  }

  private async show(vehicle: LiveVehicleRecord, { vin, period, color }: Link) {
    const [fromDate, toDate] = period.split('#');
    stored('fromDate').set(fromDate);
    stored('toDate').set(toDate);
    stored('color').set(color);
    this.session.choose(receive({ [vin]: vehicle }, { mode: app.entryPoint, now: new Date() })?.[vin] ?? null);
    // the address bar keeps the link, so that the page can be reloaded
    await this.router.navigateByUrl('/trackhistory', { skipLocationChange: true });
  }
}
