/*
 * Asks for the company's preference first and requests the expiry data only if that allows it. A
 * refusal and an empty reply both come out as null, on which `SubscriptionReminder` stops without
 * a dialog.
 */
import { inject, Injectable } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import type { DeviceExpiryReply } from '../../interfaces/vehicle';
import { AjaxService } from '../../services/ajax.service';
import { EVERY_COMPANY, Preferences } from '../../services/lists/preferences';
import { Session } from '../../services/session';

@Injectable({ providedIn: 'root' })
export class SubscriptionApi {
  private readonly ajax = inject(AjaxService);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  /** The devices whose subscription has ended. Emits nothing if the company wants no reminder. */
  ended() {
    // Built when `ended` is called, so company and user stay those of that moment, even if the
    // session changes before the preference arrives.
    const expiry = address`${serverUrl.web}/device/expiry?companyId=${this.session.company()}&userId=${this.session.user()}`;
    return this.preferences.text('companyCheck', EVERY_COMPANY).pipe(
      switchMap(reply => (reply === 'Halvo' ? of(null) : this.ajax.ajaxGet<DeviceExpiryReply>(expiry))),
      map(reply => reply || null),
    );
  }
}
