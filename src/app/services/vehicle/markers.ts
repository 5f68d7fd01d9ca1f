import { inject, Injectable } from '@angular/core';
import { app } from '../../../environments/environment';
import { getLiveTrackIcon } from '../../domain/marker/marker';
import { isWorkforce } from '../../domain/product-mode';
import { statusLook } from '../../domain/status';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Texts } from '../texts';

type Seen = Pick<LiveVehicleRecord, 'status' | 'icon'>;

/** The marker pictures of vehicles, in the reader's language and in the form of the product mode. */
@Injectable({ providedIn: 'root' })
export class Markers {
  private readonly texts = inject(Texts);

  /** The small pin, for a map with one vehicle. */
  pin({ status, icon }: Seen, color = statusLook(status).color): string {
    return getLiveTrackIcon(color, icon, { workforce: isWorkforce(app.entryPoint) });
  }

  /** The pin below its plate, for a map with many. A worker shows both names. */
  plate({ status, icon, plateNo }: Seen & Pick<LiveVehicleRecord, 'plateNo'>): string {
    const workforce = isWorkforce(app.entryPoint);
    const label = workforce ? plateNo : this.texts.n(this.texts.splitNameArabic(plateNo));
    return getLiveTrackIcon(statusLook(status).color, icon, { workforce, label });
  }
}
