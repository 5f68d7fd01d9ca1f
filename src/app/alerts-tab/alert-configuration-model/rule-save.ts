/*
 * Turns what the rule editor holds into requests to the server and turns the answers into the
 * outcome the form shows. A single save checks new mail addresses, builds one request and then
 * adds or changes. A multi-edit builds one request per rule. Both end in the same private step,
 * which maps the saver's answer to a message and schedules the refresh, while deletion goes
 * straight to the rules service.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Outcome } from '../../components/record-form/form';
import { newAddresses } from '../../domain/contacts';
import { fullName } from '../../domain/text';
import { mailerror } from '../../domain/validation';
import type { AlertConfigRow } from '../../interfaces/alert-rules';
import type { VehicleGroupRow } from '../../interfaces/vehicle';
import { AlertSave, type RuleSaved } from '../../services/vehicle/alert-save';
import { MailCheck } from '../../services/vehicle/mail-check';
import { RulesApi } from '../rules-api';
import { readRow, type RuleEntries } from './entries';
import { capacityOf } from './fuel';
import { manyRequests } from './many';
import { ruleRequest } from './request';

type Saved = Promise<Outcome<RuleEntries>>;

/** What the user is told after a save. */
const TOLD: Record<RuleSaved, Outcome<RuleEntries>> = {
  done: { done: true, tell: 'successfully added' },
  exists: { tell: 'this Alert is Already Exits' },
  failed: { tell: 'failed' },
};

/** Saves what the editor holds, then has the server read its rules again. */
@Injectable({ providedIn: 'root' })
export class RuleSave {
  private readonly api = inject(RulesApi);
  private readonly mails = inject(MailCheck);
  private readonly saver = inject(AlertSave);

  /** Saves a new rule, or changes the listed one. */
  async configalert(entries: RuleEntries, vehicles: readonly VehicleGroupRow[], row?: AlertConfigRow): Saved {
    // Addresses that the listed rule already has are passed along so that just the added ones are
    // checked. With mail switched off the list is empty, whatever the address field still
    // contains.
    const fresh = entries.mail ? newAddresses(entries.addresses, row && readRow(row).addresses) : [];
    const mail = await firstValueFrom(this.mails.check(fresh));
    // Without a verdict on the addresses nothing is sent: 'away' ends as a general failure,
    // whereas 'invalid' also names the field at fault.
    if (mail === 'away') return TOLD.failed;
    if (mail === 'invalid') return { tell: mailerror, at: 'addresses' };

    const named = vehicles.map(({ vin, plateNo }) => ({ vin, plateNo: fullName(plateNo) }));
    const request = ruleRequest(entries, named, this.saver.sender(), capacityOf(vehicles[0]), row);
    // The presence of a listed row alone decides between changing and adding; the same row also
    // went into the request above.
    return this.savealert(row ? this.saver.change(request) : this.saver.add(request), entries.vins);
  }

  /** Changes all listed rules of this type for the chosen vehicles. */
  async multiconfigalt(entries: RuleEntries, rows: readonly AlertConfigRow[]): Saved {
    const requests = manyRequests(entries, rows, this.saver.sender());
    if (typeof requests === 'string') return { header: 'Error', tell: requests };
    if (!requests.length) return { tell: 'please select valid data' }; // a colleague has deleted them
    return this.savealert(
      this.saver.changeAll(requests),
      requests.map(({ vehicleDatas }) => vehicleDatas[0].vin),
    );
  }

  private async savealert(answer: ReturnType<AlertSave['add']>, vins: readonly string[]): Saved {
    const saved = await firstValueFrom(answer);
    // Only a stored rule needs the delayed refresh; after 'exists' or 'failed' nothing is
    // scheduled.
    if (saved === 'done') this.api.refreshSoon(vins);
    return TOLD[saved];
  }

  async deletemulticonfigalt(alertType: string, vehicles: readonly VehicleGroupRow[]): Promise<Outcome> {
    // Puts a comma after each text, the last one included: V1 and V2 become 'V1,V2,'.
    const each = (texts: readonly string[]) => texts.map(text => `${text},`).join('');
    const vins = vehicles.map(({ vin }) => vin);
    // No userId is given, so the rules service fills in the signed-in user and the request names
    // that user's own rules.
    const request = { alertType, alertVin: each(vins), plateNo: each(vehicles.map(({ plateNo }) => plateNo)) };
    if (!(await firstValueFrom(this.api.delete(request)))) return { tell: 'Failed' };
    this.api.refreshSoon(vins);
    return { done: true, tell: 'successfully deleted' };
  }
}
