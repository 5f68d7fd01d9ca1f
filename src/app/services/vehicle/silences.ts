import { isQuiet } from '../../domain/receive';
import type { LiveVehicleRecord, Vehicles } from '../../interfaces/live';

const NO_TRANSMISSION = 'No Transmission';

/** Who has gone quiet, for servers that leave it to the client to notice. Each silence is told once. */
export class Silences {
  /** Vehicle id to the time of the report after which nothing came. */
  private readonly told = new Map<string, string>();

  constructor(private readonly tell: (quiet: LiveVehicleRecord) => void) {}

  /** The quiet ones among the records, with the status that they ought to have. */
  among(records: readonly LiveVehicleRecord[]): Vehicles {
    const now = new Date();
    const quiet = records.filter(record => record.status !== NO_TRANSMISSION && isQuiet(record, now));
    for (const record of quiet) {
      if (this.told.get(record.vin) !== record.timeStamp) this.tell(record);
      this.told.set(record.vin, record.timeStamp);
    }
    return Object.fromEntries(quiet.map(record => [record.vin, { ...record, status: NO_TRANSMISSION }]));
  }
}
