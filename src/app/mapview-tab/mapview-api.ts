import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { AlertsApi } from '../services/vehicle/alerts-api';
import { VehicleListsApi } from '../services/vehicle/vehicle-lists-api';

@Injectable({ providedIn: 'root' })
export class MapviewApi {
  private readonly alerts = inject(AlertsApi);

  employeeTypes = inject(VehicleListsApi).employeeTypes;

  /** The number of today's alerts of the whole fleet; null if the server did not answer. */
  todayAlerts(): Observable<number | null> {
    return this.alerts.find().pipe(map(alerts => alerts && alerts.length));
  }
}
