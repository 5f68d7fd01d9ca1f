/*
 * Runs one form for two jobs: with a stored vehicle it changes or deletes it, without one it adds
 * a vehicle together with its device. The entered IMEI goes to the device lookup, whose findings
 * flow back into the form's record and decide which fields are shown or locked. Saving passes the
 * entries to `FleetSave`, which reports its progress through a signal. The form and the lookup
 * refer to each other, which works because they do so only inside callbacks, after both fields are
 * set.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { app } from '../../../environments/environment';
import { Field } from '../../components/field/field';
import { Progress } from '../../components/progress/progress';
import { ChoiceField } from '../../components/record-form/choice';
import { FieldTable } from '../../components/record-form/field-table';
import { type Form, recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import type { FleetAssetCard } from '../../interfaces/fleet-form';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { deviceLookup } from './device-lookup';
import { DurationField } from './duration-field';
import { type FleetEntries, fleetEntries, NEW_FLEET_ENTRIES } from './entries';
import { fleetFields, fleetToast } from './fleet-fields';
import { FleetApi } from './fleet-api';
import { fleetLists } from './fleet-lists';
import { CHECKING, FleetSave } from './fleet-save';
import { ImeiField } from './imei-field';
import { PlaceField } from './place-field';

/** After a new vehicle was added, the form stays open for so long, to show that it worked. */
const LINGER_MS = 6000;

/** Adds a vehicle together with its device, or changes or deletes a vehicle. */
@Component({
  selector: 'app-fleet-form',
  imports: [ChoiceField, DurationField, Field, FieldTable, ImeiField, PlaceField, Progress, RecordForm, TextPipe],
  providers: [FleetSave],
  templateUrl: './fleet-form.component.html',
  styleUrl: './fleet-form.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class FleetFormComponent {
  private readonly saves = inject(FleetSave);
  private readonly dialogs = inject(Dialogs);
  private readonly menu = inject(Session).menu;
  private readonly frame = viewChild.required<RecordForm<FleetEntries>>(RecordForm);
  private readonly lists = fleetLists();
  protected readonly byPhone = app.appName === 'Tavrel';
  private readonly fields = fleetFields(this.lists, this.byPhone);

  /** The vehicle to change, marked by its `submit`. Without it, the form adds a new one. */
  readonly value = input<FleetAssetCard>();
  private readonly api = inject(FleetApi);
  /**
   * A value whose `submit` is not `available` counts as no vehicle, so the form then adds one.
   */
  protected readonly card = storedRow(
    () => (this.value()?.submit === 'available' ? this.value() : undefined),
    () => this.api.cards(),
    'vin',
  );
  protected readonly own = computed(() => this.card() && fleetEntries(this.card()!));

  protected readonly device = deviceLookup(
    () => (this.card() ? '' : this.form.entered().imei),
    // the device has changed, and these entries belonged to the one before
    () => this.form.forget('simNo', 'provider', 'maker', 'model'),
  );

  protected readonly form: Form<FleetEntries> = recordForm<FleetEntries>({
    stored: this.card,
    // The later spread wins: if the lookup finds a device with SIM card 77, that replaces the
    // default of a new form. A stored vehicle takes nothing from the lookup.
    record: () => this.own() ?? { ...NEW_FLEET_ENTRIES, ...this.device.device() },
    fields: entered => {
      const { device, note, isOdd } = this.device;
      return this.fields(entered, { editing: !!this.card(), note: note(), inStock: !!device(), isOdd: isOdd() });
    },
    missing: first => ({ tell: fleetToast(first) }),
    quiet: () => !this.card(),
    adds: () => false, // a second try looks for the vehicle by itself
    save: entered => this.save(entered),
  });

  private readonly checking = signal(false);
  private readonly added = signal(false);
  /**
   * The order matters: `added` comes first because the chain reports null once it has ended.
   * `CHECKING` is also what the chain reports before its first step is done, so the bar stays at
   * 0.25 when the lookup hands over to it.
   */
  protected readonly progress = computed(() => {
    if (this.added()) return { value: 1, says: ' Vehicle added successfully!' };
    return this.checking() ? CHECKING : this.saves.progress();
  });

  protected readonly removal = computed((): Removal | undefined => {
    const card = this.card();
    if (!card || !this.menu().includes('Delete')) return undefined;
    return { header: 'Are you sure?', message: 'You want to delete!', run: () => this.saves.remove(card) };
  });

  private closing?: ReturnType<typeof setTimeout>;
  /**
   * Without this, a form closed within the six seconds would still call `leave` on a frame that is
   * gone.
   */
  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.closing));
  }

  private async save(entered: FleetEntries) {
    const card = this.card();
    const managers = this.lists.managers().value ?? [];
    if (card) return this.saves.change(entered, card, managers);
    // The form is still open after a success; saving again must not create a second vehicle.
    if (this.added()) return {};
    // The chain isn't running yet during this lookup, so its own progress would still be null.
    this.checking.set(true);
    const isNew = await this.device.isNew();
    this.checking.set(false);
    // The callback runs in the middle of the chain, once the new device is in stock: what was
    // typed about it gives way to what the stock lists.
    const outcome = await this.saves.add(entered, isNew, managers, device => {
      this.form.forget('simNo', 'provider', 'maker', 'model');
      this.device.learn(device);
    });
    if (outcome.done) {
      this.added.set(true);
      this.closing = setTimeout(() => this.frame().leave(), LINGER_MS);
    } else if (!this.device.device()) {
      this.device.again(); // it may be in stock by now: then its SIM card can't be changed here any more
    }
    return outcome;
  }

  /**
   * The answer changes with the entries: choosing a cooled category, for example, brings in
   * `place` and `address`.
   */
  protected asks = (key: keyof FleetEntries) => this.form.fields().some(field => field.key === key);

  protected async addOperator() {
    await this.dialogs.open(() => import('../operator/operatorform.component'), {}, 'sheet');
    this.lists.drivers.again();
  }
}
