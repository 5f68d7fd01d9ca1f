import type { Observable } from 'rxjs';
import { answerOf } from '../answer-of';

interface Listed {
  vin: string;
  imei?: string | null;
}

/**
 * The new vehicles that a form has sent, by their ids. Each id is drawn for one try: a vehicle that has it, with that
 * try's device, was made by it, though the answer was lost. One that somebody else made with the device has another id.
 */
export class SentVehicles {
  private readonly sent = new Map<string, string>();

  add(vin: string, entered: object) {
    this.sent.set(vin, JSON.stringify(entered));
  }

  /** The id of the one that is there as it is entered now; '' if there is none, null if nobody can tell. */
  async find(list: Observable<readonly Listed[] | null>, imei: string, entered: object): Promise<string | null> {
    if (!this.sent.size) return '';
    const vehicles = await answerOf(list);
    const made = ({ vin, imei: device }: Listed) => device === imei && this.sent.get(vin) === JSON.stringify(entered);
    return vehicles && (vehicles.find(made)?.vin ?? '');
  }
}
