/*
 * Shows the form for one class. If a class is given, its stored row fills the form, and the
 * heading, the locked ids and the kind of saving follow from it. Otherwise the form starts empty
 * and all four fields can be filled.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import type { ClassListRow } from '../../interfaces/school';
import { AS_WRITTEN } from '../as-written';
import { RecordsApi } from '../records-api';

/**
 * Here "half" has a second effect: LOCKED locks exactly the fields that have it. With half: true,
 * the tutor could no longer be changed either.
 */
const FIELDS: readonly FieldOf<ClassListRow>[] = [
  { key: 'classId', label: 'Class Id', kind: 'code', required: 'Enter a class.', half: true },
  { key: 'sectionId', label: 'Section Id', kind: 'code', required: 'Enter a section.', half: true },
  { key: 'tutor', label: 'Tutor', required: 'Enter a name.' },
  { key: 'classDescription', label: 'Class Description', required: 'Enter a description.' },
];
/** The two ids identify the class. If they could be changed, the server would save another class. */
const LOCKED = FIELDS.map(field => ({ ...field, locked: field.half }));

/** Adds a class, or changes the given one. */
@Component({
  selector: 'app-class-additional',
  imports: [RecordForm],
  template: `<app-record-form [heading]="value() ? 'Edit class' : 'Add class'" [form]="form" />`,
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClassAdditionalComponent {
  private readonly api = inject(RecordsApi);
  readonly value = input<ClassListRow>();

  /**
   * Both ids have to match: class 5 with section A and class 5 with section B differ only in the
   * second.
   */
  private readonly stored = storedRow(this.value, this.api.classes, (rows, { classId, sectionId }) =>
    rows.find(row => row.classId === classId && row.sectionId === sectionId),
  );
  protected readonly form = recordForm<ClassListRow>({
    stored: this.stored,
    record: () => this.stored() ?? { classId: '', sectionId: '', tutor: '', classDescription: '' },
    fields: () => (this.value() ? LOCKED : FIELDS),
    // The flag is true for a new class. It depends on the given value, not on the stored row, so
    // an edit is never sent as an addition.
    save: row => firstValueFrom(this.api.saveClass(row, !this.value())),
  });
}
