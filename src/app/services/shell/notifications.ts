import { Injectable } from '@angular/core';
import { fullName } from '../../domain/text';
import type { VehicleAlert } from '../../interfaces/alerts';

/** The desktop's own notifications, which show over other windows. Phones and some browsers offer them to no page. */
@Injectable({ providedIn: 'root' })
export class Notifications {
  /** Asks for permission, once. Most browsers allow that only right after a click. */
  async allow(): Promise<boolean> {
    if (globalThis.Notification?.permission === 'default' && !navigator.userActivation?.isActive)
      await new Promise(pressed => addEventListener('click', pressed, { capture: true, once: true }));
    return (await globalThis.Notification?.requestPermission()) === 'granted';
  }

  desktopNotification({ alertTypes, plateNo, timeStamp }: Pick<VehicleAlert, 'alertTypes' | 'plateNo' | 'timeStamp'>) {
    const plate = fullName(plateNo);
    try {
      new Notification(plate, { body: `The ${alertTypes} has occurred on ${plate} asset at ${timeStamp}` });
    } catch {
      /* none here */
    }
  }
}
