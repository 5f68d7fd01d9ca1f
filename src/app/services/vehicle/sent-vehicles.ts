import type { Observable } from 'rxjs';
import { answerOf } from '../answer-of';

interface Listed {
  vin: string;
  imei?: string | null;
}

/**
 * Remembers the new vehicles that a form has sent, by their ids. If an answer is lost, this finds out whether the
 * server has made the vehicle: each try has a new id, so a vehicle with that id and device comes from that try.
 */
export class SentVehicles {
  private readonly sent = new Map<string, string>();

  add(vin: string, entered: object) {
    this.sent.set(vin, JSON.stringify(entered));
  }

  /** The id of a vehicle that was sent with these entries and exists; '' if there is none, null without an answer. */
  async find(list: Observable<readonly Listed[] | null>, imei: string, entered: object): Promise<string | null> {
    if (!this.sent.size) return '';
    const vehicles = await answerOf(list);
    const made = ({ vin, imei: device }: Listed) => device === imei && this.sent.get(vin) === JSON.stringify(entered);
    return vehicles && (vehicles.find(made)?.vin ?? '');
  }
}
