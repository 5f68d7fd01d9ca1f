import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { AlertsApi } from '../services/vehicle/alerts-api';
import { VehicleListsApi } from '../services/vehicle/vehicle-lists-api';

@Injectable({ providedIn: 'root' })
export class MapviewApi {
  private readonly alerts = inject(AlertsApi);

  employeeTypes = inject(VehicleListsApi).employeeTypes;

  /** How many alerts the whole fleet has had today, or null where nobody can tell. */
  todayAlerts(): Observable<number | null> {
    return this.alerts.find().pipe(map(alerts => alerts && alerts.length));
  }
}
