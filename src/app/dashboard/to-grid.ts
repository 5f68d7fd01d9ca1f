import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { CommonService } from '../services/common.service';
import { ALL_VEHICLES, FleetSelection, HANDED_OVER } from '../services/fleet-selection';

/** Opens the grid with exactly the vehicles that a chart has counted. */
@Injectable({ providedIn: 'root' })
export class ToGrid {
  private readonly common = inject(CommonService);
  private readonly router = inject(Router);
  private readonly selection = inject(FleetSelection);

  /** Opens the vehicles of a status, or of all statuses. If `vins` has ids, only these vehicles. */
  status(count: number, vins: readonly string[], status: string = ALL_VEHICLES) {
    if (count < 1) return this.common.presentToast("You don't have any vehicles.");
    this.selection.narrow(vins.length ? vins : null);
    return this.open(status);
  }

  vehicles(vins: readonly string[]) {
    this.selection.narrow(null);
    this.selection.handOver(vins);
    return this.open(HANDED_OVER);
  }

  private open(type: string) {
    return this.router.navigate(['/tabs/gridview', type]);
  }
}
