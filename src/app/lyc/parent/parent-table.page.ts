/*
 * Shows the parents as a school list: the rows come from RecordsApi, a deletion goes back to it,
 * and the form is the parent form of SchoolForms.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { ParentListRow } from '../../interfaces/school';
import { SchoolForms } from '../forms';
import { RecordsApi } from '../records-api';
import { schoolList, SchoolList } from '../school-list';

/** The parents of the school's children. */
@Component({
  selector: 'app-parent-table',
  imports: [SchoolList],
  template: `<app-school-list heading="Parent-details" [of]="parents" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ParentTablePage {
  private readonly api = inject(RecordsApi);

  protected readonly parents = schoolList<ParentListRow>({
    title: 'Parent-details report',
    printTitle: 'Parent Details',
    read: this.api.parents,
    // The emailAddress field is the row's id, and deleteParent sends this same field. The mail
    // address that the user sees in the table is held in fax.
    id: parent => parent.emailAddress,
    namedBy: ['parentFsName', 'parentLsName'],
    columns: [
      ['Roll', 'role'],
      ['Parent Name', 'parentFsName'],
      ['Address of Student', 'address'],
      ['Email Address', 'fax'],
      ['Contact No', 'contactNo'],
    ],
    form: inject(SchoolForms).parent,
    remove: { send: ([row]) => this.api.deleteParent(row) },
  });
}
