import { inject, Injectable } from '@angular/core';
import type {
  ClassListRow,
  GateListRow,
  ParentListRow,
  SchoolDateRangeRow,
  StudentRecord,
  TagListRow,
} from '../interfaces/school';
import { Dialogs } from '../services/dialogs';
import type { Available } from './replies';

/** Opens the forms of the school's office: with a record to change it, without one to add a new one. */
@Injectable({ providedIn: 'root' })
export class SchoolForms {
  private readonly dialogs = inject(Dialogs);

  readonly class = (value?: ClassListRow) =>
    this.dialogs.open(() => import('./classdetails/class-additional.component'), { value }, 'sheet my-class-css');
  readonly parent = (value?: ParentListRow) =>
    this.dialogs.open(() => import('./parent/parent-additional.component'), { value }, 'sheet my-parent-css');
  readonly tag = (value?: TagListRow) =>
    this.dialogs.open(() => import('./tag/tag-additional.component'), { value }, 'sheet my-custome-css');
  readonly gate = (value?: GateListRow) =>
    this.dialogs.open(() => import('./gate/gate-additional.component'), { value }, 'sheet gate_Details');
  readonly student = (value?: StudentRecord) =>
    this.dialogs.open(
      () => import('./student/student-addtional.component'),
      { value },
      'sheet sheet--wide my-StudentDetailsPage',
    );
  readonly days = (value?: Available<SchoolDateRangeRow>) =>
    this.dialogs.open(() => import('./enable/enable-additional.component'), { value }, 'sheet school-enable');
  readonly broadcast = () =>
    this.dialogs.open(() => import('./broad/broadcast-additional.component'), {}, 'sheet broadcast-css');
  /** Opens the list of all bus trips over a form, where the user can add a missing one. */
  readonly trips = () =>
    this.dialogs.open(() => import('./route/route-common.component'), {}, 'sheet sheet--full student-routeandTrip');
}
