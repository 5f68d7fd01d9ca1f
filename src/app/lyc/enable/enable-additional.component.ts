/*
 * Adds a range of days, or changes or deletes a given one. A given row is edited only if it is
 * marked "available", and this mark decides the heading, the stored row and the call that saves.
 * Deleting depends on the given row alone, whatever its mark.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { DAY_TYPES, type SchoolDateRangeRow } from '../../interfaces/school';
import { AS_WRITTEN } from '../as-written';
import type { Available } from '../replies';
import { type DaysEntries, SchoolDaysApi } from './school-days-api';

const FIELDS: readonly FieldOf<DaysEntries>[] = [
  { key: 'type', label: 'Type', kind: 'choice', required: 'Choose a type.', choices: () => DAY_TYPES },
  { key: 'fromDate', label: 'From Date', kind: 'date', required: true, half: true },
  { key: 'toDate', label: 'To Date', kind: 'date', half: true },
  { key: 'reason', label: 'Reason', required: 'Enter a reason.' },
];

/** Adds days on which the school is closed or open. Changes the given ones if they are marked as available. */
@Component({
  selector: 'app-enable-additional',
  imports: [RecordForm],
  template: `<app-record-form [heading]="old() ? 'Edit days' : 'Add days'" [form]="form" [remove]="remove()" />`,
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EnableAdditionalComponent {
  private readonly api = inject(SchoolDaysApi);
  readonly value = input<Available<SchoolDateRangeRow>>();
  /**
   * A row with another mark counts as none here, so the heading is then "Add days".
   */
  protected readonly old = computed(() => (this.value()?.submit === 'available' ? this.value() : undefined));

  private readonly stored = storedRow<SchoolDateRangeRow>(this.old, this.api.list, 'id');
  protected readonly form = recordForm<DaysEntries>({
    stored: this.stored,
    record: () => this.stored() ?? { type: '', fromDate: '', toDate: '', reason: '' },
    fields: () => FIELDS,
    // The dates are compared as text, which follows the calendar only if both are written year
    // first with leading zeros: "2024-03-01" is less than "2024-03-02". An empty end passes, and
    // so does an end on the first day itself.
    check: ({ fromDate, toDate }) => (toDate && toDate < fromDate ? { toDate: 'It ends before it begins.' } : {}),
    save: async days => {
      // Read once, before the wait, so that the text shown afterwards fits the call that was made,
      // even if the stored row changes meanwhile.
      const old = this.stored();
      const saved = await firstValueFrom(old ? this.api.update(days, old) : this.api.add(days));
      const success = old ? 'Updated Successfully' : 'Added succesfully';
      return { done: saved, tell: saved ? success : 'Try again' };
    },
  });

  /**
   * Undefined for new days, so that nothing is offered for deletion. It uses value and not old, so
   * a row without the mark can be deleted too.
   */
  protected readonly remove = computed((): Removal | undefined => {
    const row = this.value();
    return (
      row && {
        header: 'Delete',
        message: 'Are you sure you want to delete!',
        run: () => firstValueFrom(this.api.remove(row)),
      }
    );
  });
}
