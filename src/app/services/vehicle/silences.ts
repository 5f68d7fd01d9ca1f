import { isQuiet } from '../../domain/receive';
import type { LiveVehicleRecord, VehiclesByVin } from '../../interfaces/live';

const NO_TRANSMISSION = 'No Transmission';

/** Finds vehicles that send nothing any more, for servers that don't notice that. Reports each silence once. */
export class Silences {
  /** Reported silences: the vehicle's id, and the time of its last message. */
  private readonly told = new Map<string, string>();

  constructor(private readonly tell: (quiet: LiveVehicleRecord) => void) {}

  /** The silent vehicles among the records, with their status set to "no transmission". */
  among(records: readonly LiveVehicleRecord[]): VehiclesByVin {
    const now = new Date();
    const quiet = records.filter(record => record.status !== NO_TRANSMISSION && isQuiet(record, now));
    for (const record of quiet) {
      if (this.told.get(record.vin) !== record.timeStamp) this.tell(record);
      this.told.set(record.vin, record.timeStamp);
    }
    return Object.fromEntries(quiet.map(record => [record.vin, { ...record, status: NO_TRANSMISSION }]));
  }
}
