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
  /** The id of the vehicle that was found or sent last. */
  vin = '';

  add(vin: string, entered: object) {
    this.sent.set(vin, JSON.stringify(entered));
    this.vin = vin;
  }

  /** Whether the list has a vehicle that was sent with these entries. Before anything was sent, nobody is asked. */
  async isThere(
    list: Observable<readonly Listed[] | null>,
    imei: string,
    entered: object,
  ): Promise<'yes' | 'no' | 'away'> {
    if (!this.sent.size) return 'no';
    const vehicles = await answerOf(list);
    if (!vehicles) return 'away';
    const text = JSON.stringify(entered);
    const made = vehicles.find(vehicle => vehicle.imei === imei && this.sent.get(vehicle.vin) === text);
    if (!made) return 'no';
    this.vin = made.vin;
    return 'yes';
  }
}
