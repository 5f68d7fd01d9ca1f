/*
 * Builds the form for a SIM card and saves it. Choices come from the server's catalogue, with
 * fixed lists to fall back on. New and existing cards go out through the same request, but a new
 * one is first checked by its number, and a refusal ends the save before anything is sent.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { SimInventoryRow } from '../../interfaces/stock';
import { load } from '../../services/load';
import { StockApi } from '../../services/vehicle/stock-api';
import type { FieldOf } from '../field/entry';
import { recordForm } from '../record-form/form';
import { RecordForm, type Removal } from '../record-form/record-form';
import { storedRow } from '../record-form/stored-row';
import type { SimEntries } from '../../domain/stock';

/**
 * Offered when the catalogue has no providers, or could not be loaded.
 */
const PROVIDERS = ['Airtel', 'Aircel', 'Idea', 'Vodafone'];
const PLANS = ['Postpaid', 'Prepaid'];

/** Adds a SIM card to the company's stock, or changes one. */
@Component({
  selector: 'app-sim-form',
  imports: [RecordForm],
  template: `
    <app-record-form [heading]="row() ? 'Edit SIM card' : 'Add SIM card'" [form]="form" [remove]="remove()" />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SimForm {
  private readonly api = inject(StockApi);
  readonly row = input<SimInventoryRow>();
  readonly remove = input<Removal>();

  private readonly catalogue = load(() => this.api.simCatalogue());
  /** The server's list; if it has none, the app's own. */
  private readonly listed = (name: 'manufacturer' | 'model', ours: readonly string[]) => () => {
    const { state, value } = this.catalogue();
    // Reports loading only while there is nothing to show. During a reload the earlier value stays
    // in use; a load that ended without a value, or with an empty list, leads to the app's own
    // list.
    if (state === 'loading' && !value) return { state };
    return value?.[name].length ? value[name] : ours;
  };

  private readonly fields: readonly FieldOf<SimEntries>[] = [
    {
      key: 'simCardNo',
      label: 'Sim card no',
      kind: 'digits',
      required: 'Enter the number of a card that is new here.',
    },
    { key: 'provider', label: 'Provider', kind: 'choice', half: true, choices: this.listed('manufacturer', PROVIDERS) },
    { key: 'plan', label: 'Plan', kind: 'choice', half: true, choices: this.listed('model', PLANS) },
    { key: 'DOP', label: 'Date of purchase', kind: 'date' },
    { key: 'pukCode', label: 'Puk code', kind: 'digits', half: true },
    { key: 'pinCode', label: 'Pin code', kind: 'digits', half: true },
    { key: 'supportNo', label: 'Support number', kind: 'phone' },
  ];

  /**
   * Initialisers run from top to bottom, so `row` and `api` must stand above this line.
   */
  private readonly stored = storedRow(this.row, this.api.sims, 'simCardNo');
  protected readonly form = recordForm<SimEntries>({
    stored: this.stored,
    record: () => {
      const row = this.stored() ?? { simCardNo: '' };
      // Exactly "0" is shown as an empty PIN; "0000" stays as it is. The spread makes a copy, so
      // the stored row itself is not altered.
      return { ...row, pinCode: row.pinCode === '0' ? '' : row.pinCode };
    },
    // Worked out on each call, because `row` has no value yet when the class is constructed. The
    // number of an existing card is locked.
    fields: () => this.fields.map(field => ({ ...field, locked: field.key === 'simCardNo' && !!this.row() })),
    // for a card without a number, the request can't be made
    missing: () => ({ tell: this.row() ? 'Failed' : 'please Enter Mandatory Fields' }),
    save: async (card, changed) => {
      // A stored card skips the check, as its number is already in the stock.
      const refusal = this.stored() ? null : await this.refusal(card.simCardNo);
      if (refusal) return refusal;
      const saved = await firstValueFrom(this.api.saveSim(card, changed, this.stored()));
      return { done: saved, tell: saved ? 'Sim added successfully' : 'Issue in creation' };
    },
  });

  /** The reason why the company can't add a card with this number. */
  private async refusal(no: string) {
    // Null means that nothing speaks against the card. Only "taken" is tied to the number field;
    // the other two answers concern the request as a whole.
    const answer = await firstValueFrom(this.api.checkSim(no));
    if (answer === 'reload') return { tell: 'Something went wrong ,Please reload your page' };
    if (answer === 'away') return { tell: 'Issue in creation' };
    return answer === 'taken' ? { tell: 'Sim card already available', at: 'simCardNo' as const } : null;
  }
}
