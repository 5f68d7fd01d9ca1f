import { inject, Injectable, signal, type WritableSignal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Position } from '../../domain/place';
import type { ReportRow } from '../../domain/reports/definition';
import { CommonService } from '../../services/common.service';
import { AddressLookup } from '../../services/vehicle/address-lookup';

/** Addresses by the field whose position they belong to. */
type Addresses = Readonly<Record<string, string>>;

/** Remembers looked-up addresses for the rows of a result. They are forgotten together with the rows. */
@Injectable({ providedIn: 'root' })
export class LookedUp {
  private readonly common = inject(CommonService);
  private readonly lookup = inject(AddressLookup);
  private readonly known = new WeakMap<ReportRow, WritableSignal<Addresses>>();

  of(row: ReportRow): WritableSignal<Addresses> {
    const known = this.known.get(row) ?? signal({});
    this.known.set(row, known);
    return known;
  }

  async getAddress(row: ReportRow, field: string, { lat, lng }: Position) {
    const address = await firstValueFrom(this.lookup.at(lat, lng));
    if (address) this.of(row).update(known => ({ ...known, [field]: address }));
    else void this.common.presentToast('That did not work. Try again.');
  }
}
