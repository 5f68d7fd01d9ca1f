/*
 * Binds one school list to the students API: rows come from its list call, a deletion goes to its
 * remove call, and the form comes from SchoolForms. The page itself only holds this description,
 * which the template hands to the list view.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { StudentRecord } from '../../interfaces/school';
import { SchoolForms } from '../forms';
import { schoolList, SchoolList } from '../school-list';
import { StudentsApi } from './students-api';

/** The school's children. */
@Component({
  selector: 'app-student-details',
  imports: [SchoolList],
  template: `<app-school-list heading="Student details" [of]="students" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StudentDetailsPage {
  private readonly api = inject(StudentsApi);

  /**
   * Field initializers run from top to bottom, so `api` has to stay above this one, which reads it
   * while being built.
   */
  protected readonly students = schoolList<StudentRecord>({
    title: 'Student-details report',
    read: this.api.list,
    // Rows are told apart by stin, the same key that a deletion sends.
    id: student => student.stin,
    namedBy: ['rollNo', 'studentName'],
    columns: [
      ['Roll No', 'rollNo'],
      ['Student Name', 'studentName'],
      ['Tag Id', 'tagId'],
      ['Gender', 'sex'],
      ['Parent Name', 'parentName'],
      ['Class', 'classId'],
      ['Section', 'sectionId', 'section'],
      ['Contact No', 'contactNo'],
    ],
    form: inject(SchoolForms).student,
    remove: { send: ([row]) => this.api.remove(row) },
  });
}
