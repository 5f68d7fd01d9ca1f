import type { Observable } from 'rxjs';
import { answerOf } from '../answer-of';
import type { Found } from '../chain';

interface Listed {
  vin: string;
  imei?: string | null;
}
interface Sent {
  imei: string;
  /** What was entered, as a text. */
  entered: string;
}

/**
 * Remembers the new vehicles that a form has sent, by their ids. If an answer is lost, this finds out whether the
 * server has made the vehicle: each try has a new id, so a vehicle with that id and device comes from that try.
 */
export class SentVehicles {
  private readonly sent = new Map<string, Sent>();
  /** The vehicle that was found or sent last. */
  last = { vin: '', imei: '' };

  add(vin: string, imei: string, entered: object) {
    this.sent.set(vin, { imei, entered: JSON.stringify(entered) });
    this.last = { vin, imei };
  }

  /**
   * Looks in a list for a vehicle that this form has sent. If it was sent with other entries, the user has to know:
   * what was corrected since is not saved. Before anything was sent, nobody is asked.
   */
  async lookIn(list: Observable<readonly Listed[] | null>, entered: object): Promise<Found> {
    if (!this.sent.size) return 'missing';
    const vehicles = await answerOf(list);
    if (!vehicles) return 'away';
    const made = [...this.sent].find(([id, sent]) =>
      vehicles.some(({ vin, imei }) => vin === id && imei === sent.imei),
    );
    if (!made) return 'missing';
    const [vin, sent] = made;
    this.last = { vin, imei: sent.imei };
    const isSame = sent.entered === JSON.stringify(entered);
    return isSame ? 'there' : { refused: 'The vehicle was added with your first entries.' };
  }
}
