import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, signal, viewChild } from '@angular/core';
import { from, of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import { FieldTable } from '../../components/record-form/field-table';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { type EditorMode, type VehicleRefusal, vehicleRefusals } from '../../domain/vehicle-record/checks';
import { entriesFrom, NEW_VEHICLE, type UnlistedFacts } from '../../domain/vehicle-record/entries';
import type { VehicleGroupRow } from '../../interfaces/vehicle';
import type { VehicleDisplayRow, VehicleEntries, VehicleEntryKey } from '../../interfaces/vehicle-record';
import { CommonService } from '../../services/common.service';
import { load, mapped } from '../../services/load';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { inTurn } from '../../shared-mod/in-turn';
import { type StoredVehicle, VehicleSave } from '../vehicle-save';
import { VehiclesApi } from '../vehicles-api';
import { CalibrationField } from './calibration-field';
import { ColourField } from './colour-field';
import { DigitalFields } from './digital-fields';
import { GroupField } from './group-field';
import { MakeFields } from './make-fields';
import { PeopleFields } from './people-fields';
import { Replacement } from './replacement';
import { fieldsOf, hasField, vehicleFaults, type VehicleForm } from './vehicle-form';
import { TypedLines } from './typed-lines';
import { VehiclesField } from './vehicles-field';
import { ZonesField } from './zones-field';

const TITLES: Readonly<Record<EditorMode, string>> = {
  add: 'Add vehicle',
  edit: 'Edit vehicle',
  multiEdit: 'Edit several vehicles',
};
const GROUPS_MISSING = 'The groups have not loaded yet';
const NO_GROUPS: VehicleRefusal = { at: 'group', enter: GROUPS_MISSING, tell: GROUPS_MISSING };
/** The fields of each group that need no control of their own. */
const GROUPS = {
  vehicle: ['plate', 'plateArabic', 'name', 'category'],
  marks: ['height', 'regNo', 'branch', 'workingStatus'],
  upkeep: [
    ...(['fuelType', 'pricePerLitre', 'kmPerLitre', 'odometer', 'fuelCapacity', 'tankCapacity'] as const),
    ...(['serviceHours', 'warningHours', 'generatorCapacity', 'generatorUnit', 'loadSensor', 'debugging'] as const),
  ],
} as const satisfies Record<string, readonly VehicleEntryKey[]>;

/**
 * Adds a vehicle, or changes one or many at once. All that the company keeps about vehicles stands in groups side by
 * side.
 */
@Component({
  selector: 'app-adv-manage-vehicle',
  imports: [
    CalibrationField,
    ColourField,
    DigitalFields,
    FieldTable,
    GroupField,
    MakeFields,
    PeopleFields,
    NgTemplateOutlet,
    RecordForm,
    TextPipe,
    VehiclesField,
    ZonesField,
  ],
  templateUrl: './adv-manage-vehicle.component.html',
  styleUrl: './adv-manage-vehicle.component.scss',
  providers: [Replacement, TypedLines],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AdvManageVehicleComponent {
  private readonly api = inject(VehiclesApi);
  private readonly saves = inject(VehicleSave);
  private readonly common = inject(CommonService);
  private readonly replacement = inject(Replacement);
  private readonly lines = inject(TypedLines);

  readonly mode = input.required<EditorMode>();
  /** The vehicle to edit. */
  readonly selectedRow = input<VehicleDisplayRow>();
  /** The vehicles to choose from when many are changed. */
  readonly overallData = input<readonly VehicleDisplayRow[]>([]);
  /** Not in use yet: part of the agreed interface. All lists read `storageVariable.groupAndVin`. */
  readonly groupsAndVin = input<readonly VehicleGroupRow[]>();

  /** The groups are drawn one after the other: all at once, they would freeze the page. */
  protected readonly turn = {
    vehicle: inTurn(),
    marks: inTurn(),
    people: inTurn(),
    upkeep: inTurn(),
    zones: inTurn(),
    digital: inTurn(),
    analog: inTurn(),
  };
  private readonly people = viewChild(PeopleFields);
  private readonly calibration = viewChild(CalibrationField);

  protected readonly title = computed(() => TITLES[this.mode()]);
  protected readonly groups = GROUPS;
  protected readonly has = hasField;
  protected readonly ticked = signal<ReadonlySet<string>>(new Set());
  protected readonly tried = signal(false);

  /**
   * The company's vehicles, whose groups and colours are offered as choices. If another screen has loaded them already,
   * they are not loaded again.
   */
  protected readonly fleet = mapped(
    load(() => (storageVariable.groupAndVin ? of([]) : from(this.api.groups()))),
    () => storageVariable.groupAndVin,
  );
  /** The vehicle to edit, with what its list doesn't tell: a save reads both. */
  private readonly stored = storedRow<Partial<StoredVehicle>>(
    () => this.selectedRow() && { row: this.selectedRow() },
    ({ row }) => from(this.saves.read([row!['Vehicle Number']])),
    (vehicles, { row }) => vehicles.find(other => other.row!['Vehicle Number'] === row!['Vehicle Number']),
  );
  protected readonly row = computed(() => this.stored()?.row);
  private readonly known = computed((): Partial<UnlistedFacts> => ({
    ...this.people()?.known(),
    groups: this.fleet().value,
    calibration: this.calibration()?.known(),
    ...this.stored()?.facts,
  }));
  private readonly session = inject(Session);
  private readonly fields = computed(() => {
    const known = this.mode() !== 'edit' || !!this.known().managersOf;
    return fieldsOf(this.mode(), { admin: this.session.role() === 'CompanyAdmin', managers: known });
  });
  private readonly refusals = computed((): VehicleRefusal[] => {
    const found = vehicleRefusals(this.mode(), this.form.entered(), [
      ...(this.people()?.devices() ?? []),
      this.row()?.['IMEI Number'] ?? '',
      // the one that the vehicle had at first: after a lost answer, it may have another one already
      this.selectedRow()?.['IMEI Number'] ?? '',
    ]);
    // without the list of groups, a new vehicle would be saved without its group
    return this.fleet().value ? found : [...found, NO_GROUPS];
  });

  protected readonly form: VehicleForm = recordForm<VehicleEntries>({
    stored: this.stored,
    record: () => {
      const row = this.row();
      if (this.mode() === 'multiEdit') return {};
      return row ? entriesFrom(this.known())(row) : NEW_VEHICLE;
    },
    fields: () => this.fields(),
    check: () => vehicleFaults(this.refusals()),
    missing: () => {
      this.lines.stop(); // a missing model may stand in a line
      return { tell: this.refusals()[0]?.tell };
    },
    adds: () => this.mode() === 'add',
    settle: async entered => !this.lines.stop() && (this.mode() !== 'multiEdit' || this.settle(entered)),
    save: (entered, changed) => this.save(entered, changed),
  });

  private chosen = () => this.overallData().filter(row => this.ticked().has(row['Vehicle Number']));

  private async settle({ zones }: VehicleEntries) {
    if (this.chosen().length) return this.replacement.askZones(zones ?? []);
    this.tried.set(true);
    void this.common.presentToast('Please Select Plate No');
    return false;
  }

  private save(entered: VehicleEntries, changed: readonly VehicleEntryKey[]) {
    const vehicle = this.stored();
    if (this.mode() === 'multiEdit')
      return this.saves.editMany(entered, changed, this.chosen(), this.replacement.chosen());
    return vehicle
      ? this.saves.edit(entered, changed, vehicle as StoredVehicle)
      : this.saves.add(entered, this.known());
  }
}
