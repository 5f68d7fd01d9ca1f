/*
 * Lists the school's classes and lets the user add, change and delete them. The same form serves
 * for adding and changing, and RecordsApi does the reading and deleting.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { ClassListRow } from '../../interfaces/school';
import { SchoolForms } from '../forms';
import { RecordsApi } from '../records-api';
import { schoolList, SchoolList } from '../school-list';

/** The school's classes. */
@Component({
  selector: 'app-class-table',
  imports: [SchoolList],
  template: `<app-school-list heading="Class details" [of]="classes" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClassTablePage {
  private readonly api = inject(RecordsApi);

  protected readonly classes = schoolList<ClassListRow>({
    title: 'Class-details report',
    read: this.api.classes,
    // Two ids make one key. As JSON, the pairs "1", "23" and "12", "3" stay different, while both
    // would be "123" if simply joined.
    id: ({ classId, sectionId }) => JSON.stringify([classId, sectionId]),
    namedBy: ['classId', 'sectionId'],
    columns: [
      ['Class Id', 'classId'],
      ['Section Id', 'sectionId'],
      ['Tutor', 'tutor'],
      ['Class Description', 'classDescription'],
    ],
    form: inject(SchoolForms).class,
    remove: { send: ([row]) => this.api.deleteClass(row) },
  });
}
