/*
 * Shows a form for one shift and sends it to the server. `selectedRow` decides between the two
 * uses: with a row, `stored` supplies its values and its id, without one the form starts from
 * defaults and the shift is sent without an id. `FIELDS` describes the inputs, `record` fills
 * them, and `save` passes the result to `ShiftsApi`.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { textOf } from '../../domain/text';
import { listable } from '../../domain/validation';
import { SHIFT_TYPES, type ShiftRecord } from '../../interfaces/employees';
import { answerOf } from '../../services/answer-of';
import { ShiftsApi } from './shifts-api';

/**
 * What the user can enter. The id is no entry, so `save` adds it from the stored row.
 */
type Shift = Omit<ShiftRecord, 'shiftId'>;

const FIELDS: readonly FieldOf<Shift>[] = [
  { key: 'shiftName', label: 'Shift Name', required: 'Enter a name.', check: listable },
  { key: 'shiftType', label: 'Shift Type', kind: 'choice', required: 'Choose a type.', choices: () => SHIFT_TYPES },
  { key: 'shiftStartTime', label: 'Shift Start Time', kind: 'time', required: true, half: true },
  { key: 'shiftEndTime', label: 'Shift End Time', kind: 'time', required: true, half: true },
];

/** "7:00" as "07:00": a time field stays empty without the zero. */
const withZero = (time: unknown) => textOf(time).replace(/^(?=\d:)/, '0');

/** Adds a shift, or changes one. */
@Component({
  selector: 'app-shift-details-model',
  imports: [RecordForm],
  template: `
    <app-record-form [heading]="selectedRow() ? 'Edit shift' : 'Add shift'" [form]="form" [remove]="remove()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ShiftDetailsModelComponent {
  private readonly api = inject(ShiftsApi);
  /** Not in use yet: part of the agreed interface. */
  readonly mode = input.required<'new' | 'edit'>();
  /** The shift to change. Without it, the form adds a new one. */
  readonly selectedRow = input<ShiftRecord>();
  readonly remove = input<Removal>();

  /**
   * Finds the row in the list by `shiftId`, so the form isn't tied to the copy that was passed in.
   */
  private readonly stored = storedRow(this.selectedRow, this.api.list, 'shiftId');
  protected readonly form = recordForm<Shift>({
    stored: this.stored,
    // A new shift covers the whole day, from 00:00 to 23:59, with name and type left to fill in.
    // The defaults also replace single values that are undefined in a stored row, but not null. A
    // stored "7:30" becomes "07:30", while "17:30" stays as it is.
    record: () => {
      const { shiftName = '', shiftType = '', shiftStartTime = '00:00', shiftEndTime = '23:59' } = this.stored() ?? {};
      return {
        shiftName,
        shiftType,
        shiftStartTime: withZero(shiftStartTime),
        shiftEndTime: withZero(shiftEndTime),
      };
    },
    fields: () => FIELDS,
    save: async shift => {
      // For a new shift the id is undefined, and `ShiftsApi.save` then leaves the key out of the
      // record.
      const call = this.api.save({ ...shift, shiftId: this.stored()?.shiftId });
      const saved = await answerOf(call, false);
      return { done: saved, tell: saved ? 'successfully added' : 'failed' };
    },
  });
}
