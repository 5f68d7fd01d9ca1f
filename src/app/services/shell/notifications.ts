import { Injectable } from '@angular/core';
import { fullName } from '../../domain/text';
import type { VehicleAlert } from '../../interfaces/alerts';

/** Messages of the desktop itself, seen also while the page is not. Phones and some browsers have none for a page. */
@Injectable({ providedIn: 'root' })
export class Notifications {
  /** Asks the user for leave, once. Most browsers only let a page ask when something on it has just been pressed. */
  async allow(): Promise<boolean> {
    if (globalThis.Notification?.permission === 'default' && !navigator.userActivation?.isActive)
      await new Promise(pressed => addEventListener('click', pressed, { capture: true, once: true }));
    return (await globalThis.Notification?.requestPermission()) === 'granted';
  }

  desktopNotification({ alertTypes, plateNo, timeStamp }: Pick<VehicleAlert, 'alertTypes' | 'plateNo' | 'timeStamp'>) {
    const plate = fullName(plateNo);
    try {
      new Notification(plate, { body: `The ${alertTypes} was occure on ${plate} assert at ${timeStamp}` });
    } catch {
      /* none here */
    }
  }
}
