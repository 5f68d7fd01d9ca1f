import { inject, Injectable } from '@angular/core';
import { AlertsApi } from './alerts-api';
import { Notifications } from '../shell/notifications';
import { Session } from '../session';

const EVERY_MS = 30_000;

/** Shows new alerts as desktop notifications, whatever screen is open. */
@Injectable({ providedIn: 'root' })
export class AlertPoll {
  private readonly alerts = inject(AlertsApi);
  private readonly session = inject(Session);
  private readonly notifications = inject(Notifications);
  private timer?: ReturnType<typeof setInterval>;

  /** Begins for the session that is open now, and ends with it. */
  async start() {
    clearInterval(this.timer);
    const session = this.session.number();
    if (!(await this.notifications.allow()) || session !== this.session.number()) return;

    let known = 0;
    const timer = setInterval(() => {
      if (session !== this.session.number()) return clearInterval(timer);
      this.alerts.find().subscribe(alerts => {
        if (!alerts?.length) return;
        // new alerts stand first. The first answer is only counted: its alerts are not new
        const risen = known ? Math.max(alerts.length - known, 0) : 0;
        alerts.slice(0, risen).forEach(alert => this.notifications.desktopNotification(alert));
        known = alerts.length;
      });
    }, EVERY_MS);
    this.timer = timer;
  }
}
