import { inject, Injectable } from '@angular/core';
import type { DeviceExpiryReply } from '../../interfaces/vehicle';
import { answerOf } from '../../services/answer-of';
import { Dialogs } from '../../services/dialogs';
import { stored } from '../../services/stored';
import { SubscriptionApi } from './subscription-api';

const HOUR_MS = 3_600_000;

/**
 * Whether it is time for the next reminder. Counts the full hours on the clock since the last one or, on the first day,
 * since midnight.
 */
export function isDue({ message, interval }: Partial<DeviceExpiryReply>, last: string, now: Date): boolean {
  if (!last && message === 'Expired') return true;
  const since = last ? new Date(last) : new Date(now);
  since.setHours(last ? since.getHours() : 0, 0, 0, 0);
  return Math.floor((+now - +since) / HOUR_MS) >= parseInt(String(interval), 10);
}

/** Reminds of devices whose subscription has ended. */
@Injectable({ providedIn: 'root' })
export class SubscriptionReminder {
  private readonly api = inject(SubscriptionApi);
  private readonly dialogs = inject(Dialogs);
  private readonly last = stored('SubscriptionDate');
  private asking = false;

  async remind() {
    if (this.asking) return;
    this.asking = true;
    const reply = await answerOf(this.api.ended()).finally(() => (this.asking = false));
    if (!reply || !isDue(reply, this.last(), new Date())) return;
    this.last.set(new Date().toISOString());
    await this.dialogs.open(() => import('./subscription-alert.component'), { value: reply });
  }
}
