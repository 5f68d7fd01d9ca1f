/*
 * Runs the dialog that adds or edits an employee. The loaded lists and the stored row are merged
 * into `known`, from which the entries, the required fields and the save all take their data. A
 * save first checks that the chosen shifts still exist, then goes to `EmployeeSave` as an edit if
 * there is a stored row, or as a new employee if not. The side dialogs for devices and shifts
 * reload their list when they close, so that new ones can be chosen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { from, of } from 'rxjs';
import type { Entry } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { Icon } from '../../components/icon/icon';
import { ChoiceField } from '../../components/record-form/choice';
import { FieldTable } from '../../components/record-form/field-table';
import { CHANGED, type Form, recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { type EmployeeEntries, employeeEntries, restDays } from '../../domain/employees';
import type { EmployeeDisplayRow } from '../../interfaces/employees';
import { Dialogs } from '../../services/dialogs';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { managerNote } from '../manager-choices';
import { employeeFields, employeeToast, OTHER_FIELDS, PERSON_FIELDS, WORK_FIELDS, zeroFaults } from './employee-fields';
import { employeeLists } from './employee-lists';
import { EmployeeSave, type StoredEmployee } from './employee-save';
import { EmployeesApi } from './employees-api';
import { WorkZonesField } from './work-zones-field';

/** Adds an employee or changes one: personal data, the device, and where and when the employee works. */
@Component({
  selector: 'app-employees-model',
  imports: [ChoiceField, Field, FieldTable, Icon, RecordForm, TextPipe, WorkZonesField],
  templateUrl: './employees-model.component.html',
  styleUrl: './employees-model.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EmployeesModelComponent {
  private readonly api = inject(EmployeesApi);
  private readonly saves = inject(EmployeeSave);
  private readonly dialogs = inject(Dialogs);
  /**
   * The function delays reading `selectedRow`, which is declared further down and does not exist
   * yet when this line runs.
   */
  private readonly lists = employeeLists(() => !!this.selectedRow());
  private readonly session = inject(Session);

  readonly mode = input.required<'add' | 'edit'>();
  /** The employee to change, with the name already split into its two languages. */
  readonly selectedRow = input<EmployeeDisplayRow>();

  /**
   * Only 'add' asks the server for an id. If none has arrived by the time of the save,
   * `EmployeeSave.add` requests one itself.
   */
  private readonly newId = load(this.mode, mode => (mode === 'add' ? this.api.newId() : of('')));
  private readonly fields = computed(() => {
    const note = managerNote(this.known().managers);
    return employeeFields(this.lists.choices, this.session.role() === 'CompanyAdmin', this.late(), note);
  });

  /** The employee to change. A save also reads the lists that a row refers to. */
  private readonly stored = storedRow<StoredEmployee>(
    () => this.selectedRow() && { row: this.selectedRow()!, lists: {} },
    () => from(this.saves.read()),
    (rows, { row }) => rows.find(other => other.row.vin === row.vin),
  );
  /**
   * The later spread wins, so lists read together with the stored row replace those loaded when
   * the form opened.
   */
  private readonly known = computed(() => ({ ...this.lists.known(), ...this.stored()?.lists }));
  /** What a listed employee has of these is not known until its list has come. A save reads that again. */
  private readonly late = computed(() => {
    // Supervisors need both lists: with `managers` loaded but `managersOf` missing, they are still
    // late. For a new employee nothing is late, as there are no earlier values to wait for.
    const { managers, managersOf, shifts } = this.known();
    const edits = !!this.selectedRow();
    return { supervisors: edits && !(managers && managersOf), shifts: edits && !shifts };
  });
  protected readonly form: Form<EmployeeEntries> = recordForm<EmployeeEntries>({
    stored: this.stored,
    record: () => employeeEntries(this.stored()?.row, this.known()),
    fields: () => this.fields(),
    check: zeroFaults,
    missing: first => ({ tell: employeeToast(first, this.form.changed()) }),
    save: async (entered, changed) => {
      const row = this.stored()?.row;
      const lists = this.known();
      // Keeps the chosen shifts that still exist. As long as the list is unknown, nothing is
      // dropped. The ids are compared as text because the entries hold strings: with only shift 7
      // left, ['7', '9'] becomes ['7'], and the save stops below.
      const shifts = entered.shifts.filter(
        id => !lists.shifts || lists.shifts.some(({ shiftId }) => `${shiftId}` === id),
      );
      if (shifts.length < entered.shifts.length) {
        // somebody has deleted a chosen shift: the user has to know before the employee is saved without it
        this.lists.choices.shifts.again();
        // The form now holds only existing shifts, so the next save passes this check unless the
        // list changes again.
        this.form.at('shifts').set(shifts);
        return { at: 'shifts', tell: CHANGED };
      }
      if (row) return told(await this.saves.edit(entered, changed, { row, lists }), 'Updated successfully');
      const added = await this.saves.add(entered, lists, this.newId().value);
      if (!added) this.lists.choices.shifts.again(); // if somebody has deleted a chosen one, the next try says so
      return told(added, 'Added successfully');
    },
  });

  protected readonly groups = { person: PERSON_FIELDS, work: WORK_FIELDS, others: OTHER_FIELDS };
  protected readonly areas = this.lists.choices.zones;
  /**
   * Must come after `form`, since fields are initialised in order.
   */
  private readonly rest = this.form.at('restDays');
  protected readonly restDays: Entry<readonly string[]> = {
    ...this.rest,
    // Passes the new days together with the previous ones through `restDays`, so the form stores
    // the adjusted choice and not the raw one.
    set: days => this.rest.set(restDays(days, this.rest.value())),
  };

  protected async openSimModel() {
    const form = () => import('../../components/sim-device-modal/sim-device-modal.component');
    await this.dialogs.open(form, { page: 'Device', mode: 'Add' }, 'sheet');
    this.lists.choices.imei.again();
  }

  protected async openShift() {
    await this.dialogs.open(() => import('../shift-details/shift-details-model.component'), { mode: 'new' }, 'sheet');
    this.lists.choices.shifts.again();
  }
}

/**
 * Turns the outcome of a save into the form's answer: the given message on success, 'Failed'
 * otherwise.
 */
const told = (saved: boolean, tell: string) => ({ done: saved, tell: saved ? tell : 'Failed' });
