/*
 * Passes the request for vehicle groups on to `AjaxService` and returns what that gives.
 */
import { inject, Injectable } from '@angular/core';
import { AjaxService } from '../../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class GeneralformApi {
  private readonly ajax = inject(AjaxService);

  /** Vehicle forms read them. */
  loadGroups = () => this.ajax.groupService();
}
