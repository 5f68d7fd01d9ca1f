import type { Observable } from 'rxjs';
import type { Presence } from '../../domain/reply';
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

  /** Looks in a list for a vehicle that was sent with these entries. Before anything was sent, nobody is asked. */
  async lookIn(list: Observable<readonly Listed[] | null>, imei: string, entered: object): Promise<Presence> {
    if (!this.sent.size) return 'missing';
    const vehicles = await answerOf(list);
    if (!vehicles) return 'away';
    const text = JSON.stringify(entered);
    const made = vehicles.find(vehicle => vehicle.imei === imei && this.sent.get(vehicle.vin) === text);
    if (!made) return 'missing';
    this.vin = made.vin;
    return 'there';
  }
}
