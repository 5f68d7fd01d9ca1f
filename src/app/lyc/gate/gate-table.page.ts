/*
 * Lists the school's gates, each with its place and device number, and lets the user add, change
 * and delete them. RecordsApi reads and deletes, and the form does the saving.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { GateListRow } from '../../interfaces/school';
import { SchoolForms } from '../forms';
import { RecordsApi } from '../records-api';
import { schoolList, SchoolList } from '../school-list';

/** The school's gates, with the devices that read students' tags there. */
@Component({
  selector: 'app-gate-table',
  imports: [SchoolList],
  template: `<app-school-list heading="Gate details" [of]="gates" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GateTablePage {
  /**
   * Has to stand above gates, which reads it while the fields are set up.
   */
  private readonly api = inject(RecordsApi);

  protected readonly gates = schoolList<GateListRow>({
    title: 'Gate-details report',
    read: this.api.gates,
    // The form finds the stored gate by this id too.
    id: gate => gate.gateid,
    columns: [
      ['Gate Id', 'gateid'],
      ['Gate Name', 'gateName'],
      ['Location', 'location'],
      ['Description', 'description'],
      ['Device IMEI', 'deviceimei'],
    ],
    form: inject(SchoolForms).gate,
    remove: { send: ([row]) => this.api.deleteGate(row) },
  });
}
