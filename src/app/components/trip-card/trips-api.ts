/*
 * Builds the requests for trips marked by hand, sends them through `AjaxService`, and turns each
 * reply into rows or into a yes or no. No list is kept here, so after a change the caller has to
 * ask for the trips again.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { rowsOf, says } from '../../domain/reply';
import type { TripSummaryEdit, TripSummaryRecord } from '../../interfaces/trips';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';

export type TripKind = 'active' | 'inactive';

/** The trips that users mark by hand. Calls that change one emit whether the server did it. */
@Injectable({ providedIn: 'root' })
export class TripsApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** Emits null if the server did not answer, or the answer can't be read. */
  list(kind: TripKind, vin: string): Observable<TripSummaryRecord[] | null> {
    const { web } = serverUrl;
    // The same value fills `companyId` and `branchId`. Ended trips are asked for by vehicle alone.
    const company = this.session.company();
    const url =
      kind === 'active'
        ? address`${web}/report/get/tripStart?vin=${vin}&companyId=${company}&branchId=${company}&userId=${this.session.user()}`
        : address`${web}/report/get/tripEnd?vin=${vin}`;
    return this.ajax.ajaxGetWithBody(url).pipe(map(rowsOf<TripSummaryRecord>));
  }

  /**
   * The sentence handed to `says` differs for each of the three changes. It belongs to the
   * server's reply and is not a text for the user.
   */
  add = (trip: TripSummaryEdit) =>
    this.ajax
      .ajaxPostWithBody(serverUrl.web + '/report/add/tripsummary', trip)
      .pipe(map(reply => says(reply, 'Added Successfully')));

  /**
   * Takes the whole trip with its end filled in, as `endedTrip` builds it, not just the id.
   */
  end = (trip: TripSummaryEdit) =>
    this.ajax
      .ajaxPostWithBody(serverUrl.web + '/report/update/tripsummary', trip)
      .pipe(map(reply => says(reply, 'Updated Successfully')));

  delete = (id: TripSummaryRecord['id']) =>
    this.ajax
      .ajaxDeleteWithString(address`${serverUrl.web}/report/delete/tripsummary?id=${id}`)
      .pipe(map(reply => says(reply, 'Deleted Successfully')));
}
