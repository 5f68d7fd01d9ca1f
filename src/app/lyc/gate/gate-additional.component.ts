/*
 * Shows the form for one gate. A given gate is looked up among the stored ones and fills the form,
 * otherwise the form starts empty. Saving sends the entries together with the id of the stored
 * gate, if there is one.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import type { GateListRow } from '../../interfaces/school';
import { AS_WRITTEN } from '../as-written';
import { RecordsApi } from '../records-api';

/**
 * The id is not among the entries, as the user never types it. It is handed to saveGate
 * separately.
 */
type Gate = Omit<GateListRow, 'gateid'>;

/**
 * Only the description may stay empty.
 */
const FIELDS: readonly FieldOf<Gate>[] = [
  { key: 'gateName', label: 'Gate Name', required: 'Enter a name.' },
  { key: 'location', label: 'Location', required: 'Enter a place.' },
  { key: 'description', label: 'Description' },
  { key: 'deviceimei', label: 'Device IMEI', kind: 'digits', required: true },
];

/** Adds a gate, or changes the given one. */
@Component({
  selector: 'app-gate-additional',
  imports: [RecordForm],
  template: `<app-record-form [heading]="value() ? 'Edit gate' : 'Add gate'" [form]="form" />`,
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GateAdditionalComponent {
  private readonly api = inject(RecordsApi);
  readonly value = input<GateListRow>();

  private readonly stored = storedRow(this.value, this.api.gates, 'gateid');
  protected readonly form = recordForm<Gate>({
    stored: this.stored,
    record: () => this.stored() ?? { gateName: '', location: '', description: '', deviceimei: '' },
    fields: () => FIELDS,
    // For a new gate there is no stored row, so the id is undefined. For a stored one, it names
    // the gate to change.
    save: gate => firstValueFrom(this.api.saveGate(gate, this.stored()?.gateid)),
  });
}
