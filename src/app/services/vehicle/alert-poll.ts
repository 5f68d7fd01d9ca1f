import { inject, Injectable } from '@angular/core';
import { AlertsApi } from './alerts-api';
import { Notifications } from '../shell/notifications';
import { Session } from '../session';

const EVERY_MS = 30_000;

/** Tells of new alerts while somebody is signed in, whatever screen is open. */
@Injectable({ providedIn: 'root' })
export class AlertPoll {
  private readonly alerts = inject(AlertsApi);
  private readonly session = inject(Session);
  private readonly notifications = inject(Notifications);
  private timer?: ReturnType<typeof setInterval>;

  /** Serves the session that is open now, and ends with it. */
  async start() {
    clearInterval(this.timer);
    const session = this.session.number();
    if (!(await this.notifications.allow()) || session !== this.session.number()) return;

    let known = 0;
    const timer = (this.timer = setInterval(() => {
      if (session !== this.session.number()) return clearInterval(timer);
      this.alerts.find().subscribe(alerts => {
        if (!alerts?.length) return;
        // The first list only tells where to count from. New alerts stand in front.
        const risen = known ? Math.max(alerts.length - known, 0) : 0;
        alerts.slice(0, risen).forEach(alert => this.notifications.desktopNotification(alert));
        known = alerts.length;
      });
    }, EVERY_MS));
  }
}
