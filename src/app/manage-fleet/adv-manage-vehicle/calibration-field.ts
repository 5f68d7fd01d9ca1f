import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { of } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import type { Entry, FieldOf } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { ChoiceField } from '../../components/record-form/choice';
import { latinDigits } from '../../domain/text';
import { hasAnalog } from '../../domain/vehicle-record/entries';
import type { CalibrationPoint, VehicleDisplayRow } from '../../interfaces/vehicle-record';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { VirtualList } from '../../shared-mod/virtual-list';
import { VehiclesApi } from '../vehicles-api';
import {
  ANALOG_NAMES,
  NEW_POINT,
  type PointEntries,
  pointFault,
  SENSOR_TYPES,
  SENSOR_UNITS,
  SHARED_FIELDS,
} from './calibration';
import { PRESS_ADD, TypedLines } from './typed-lines';
import type { VehicleForm } from './vehicle-form';

const FIELDS: readonly FieldOf<PointEntries>[] = [
  { key: 'input', label: 'Analog category', kind: 'choice', choices: () => ANALOG_NAMES, required: true },
  { key: 'type', label: 'Analog type', kind: 'choice', choices: () => SENSOR_TYPES, required: true },
  { key: 'unit', label: 'Unit', kind: 'choice', choices: () => SENSOR_UNITS, required: true },
  { key: 'min', label: 'Min(act)' },
  { key: 'max', label: 'Max(act)' },
  { key: 'actual', label: 'Liter', kind: 'number' },
  { key: 'mv', label: 'MV', kind: 'number' },
];

/** The column heads, which are the same in every language. */
const COLUMNS = [
  { key: 'input', title: 'Analog' },
  { key: 'type', title: 'Type' },
  { key: 'unit', title: 'Input' },
  { key: 'min', title: 'Min' },
  { key: 'max', title: 'Max' },
  { key: 'actual', title: 'Liter' },
  { key: 'mv', title: 'Mv' },
] as const;

/** The sensors at a device's analogue inputs, and the true value for each reading in millivolts. */
@Component({
  selector: 'app-calibration-field',
  imports: [Blank, ChoiceField, Field, TextPipe, VirtualList],
  templateUrl: './calibration-field.html',
  styleUrl: './calibration-field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalibrationField {
  private readonly api = inject(VehiclesApi);
  readonly form = input.required<VehicleForm>();
  /** The vehicle's row in the list. Undefined for a new vehicle. */
  readonly row = input<VehicleDisplayRow>();

  private readonly vin = computed(() => {
    const row = this.row();
    return row && hasAnalog(row) ? row['Vehicle Number'] : '';
  });
  protected readonly answer = load(this.vin, vin => (vin ? this.api.calibration(vin) : of({})));
  /** The loaded calibration by the vehicle's id, for the save. */
  readonly known = computed(() => {
    const { value } = this.answer();
    return value && this.vin() ? { [this.vin()]: value } : undefined;
  });

  private readonly at = computed(() => this.form().at('calibration'));
  /**
   * The points of the calibration. Undefined until they have loaded: a point that is added before would replace all
   * others.
   */
  protected readonly points = computed(() => this.at().value());
  protected readonly columns = COLUMNS;
  /** Whether the table is shown. Once there was a point, it stays even when all are deleted. */
  protected readonly grid = linkedSignal<boolean, boolean>({
    source: () => !!this.points()?.length,
    computation: (some, before) => some || !!before?.value,
  });

  private readonly draft = signal(NEW_POINT);
  private readonly tried = signal(false);
  private readonly fixed = signal(false);
  /** The field with a typed text that was not added when the user pressed "Save". */
  private readonly left = signal<keyof PointEntries | undefined>(undefined);
  /** Whether the user has started to enter a point. Until then, these fields are optional. */
  private readonly begun = computed(() => this.tried() || Object.values(this.draft()).some(value => !!value));
  protected readonly entries = FIELDS.map((field): Entry => {
    const { key } = field;
    const locked = computed(() => this.fixed() && SHARED_FIELDS.includes(key));
    return {
      name: key,
      field: computed(() => {
        const required = field.required && this.begun();
        return { ...field, required, locked: locked() } as FieldOf<never>;
      }),
      value: computed(() => this.draft()[key]),
      before: signal(''),
      fault: computed(() => {
        const fault = this.tried() ? pointFault(this.draft(), key) : undefined;
        return fault ?? (this.left() === key ? PRESS_ADD : undefined);
      }),
      set: value => this.enter(key, latinDigits(String(value ?? ''))),
    };
  });

  constructor() {
    inject(VehicleListsApi).analogInfo().subscribe();
    const mark = () => {
      const isShared = (key: keyof PointEntries) => this.fixed() && SHARED_FIELDS.includes(key);
      this.left.set(FIELDS.find(({ key, kind }) => kind !== 'choice' && this.draft()[key] && !isShared(key))?.key);
      return !!this.left();
    };
    inject(TypedLines).watch(mark, inject(DestroyRef));
  }

  /** Changes a field of the new point. Another input empties all fields; the points in the table stay. */
  private enter(key: keyof PointEntries, value: string) {
    this.left.set(undefined);
    this.draft.update(draft => (key === 'input' ? { ...NEW_POINT, input: value } : { ...draft, [key]: value }));
    if (key === 'input') this.fixed.set(false);
  }

  protected analogTableAdd() {
    this.tried.set(true);
    this.left.set(undefined);
    const draft = this.draft();
    if (FIELDS.some(({ key }) => pointFault(draft, key))) return;
    this.at().set([...(this.points() ?? []), draft]);
    this.draft.set({ ...draft, actual: '', mv: '' });
    this.tried.set(false);
    this.fixed.set(true);
  }

  protected deleteAnalogRow(point: CalibrationPoint) {
    this.at().set(this.points()?.filter(other => other !== point));
  }
}
