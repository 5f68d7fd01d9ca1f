import { inject, Injectable } from '@angular/core';
import { firstValueFrom, map, of, switchMap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import type { DeviceExpiryReply } from '../../interfaces/vehicle';
import { AjaxService } from '../../services/ajax.service';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { stored } from '../../services/stored';

const HOUR_MS = 3_600_000;

/** Whether to remind of ended subscriptions, by the whole hours of the clock since the last time or since midnight. */
export function isDue({ message, interval }: Partial<DeviceExpiryReply>, last: string, now: Date): boolean {
  if (!last && message === 'Expired') return true;
  const since = last ? new Date(last) : new Date(now);
  since.setHours(last ? since.getHours() : 0, 0, 0, 0);
  return Math.floor((+now - +since) / HOUR_MS) >= parseInt(String(interval), 10);
}

/** Reminds of devices whose subscription has ended. */
@Injectable({ providedIn: 'root' })
export class SubscriptionReminder {
  private readonly ajax = inject(AjaxService);
  private readonly dialogs = inject(Dialogs);
  private readonly session = inject(Session);
  private readonly last = stored('SubscriptionDate');
  private asking = false;

  async remind() {
    if (this.asking) return;
    this.asking = true;
    const reply = await firstValueFrom(this.ask(), { defaultValue: null }).finally(() => (this.asking = false));
    if (!reply || !isDue(reply, this.last(), new Date())) return;
    this.last.set(new Date().toISOString());
    await this.dialogs.open(() => import('./subscription-alert.component'), { value: reply });
  }

  /** Nothing for a company that wants no reminder. */
  private ask() {
    const preference = address`${serverUrl.web}/login/getPreferences?key=${'companyCheck'}&companyId=${'""'}`;
    const expiry = address`${serverUrl.web}/device/expiry?companyId=${this.session.company()}&userId=${this.session.user()}`;
    return this.ajax.ajaxGetWithString(preference).pipe(
      switchMap(reply => (reply === 'Halvo' ? of(null) : this.ajax.ajaxGet<DeviceExpiryReply>(expiry))),
      map(reply => reply || null),
    );
  }
}
