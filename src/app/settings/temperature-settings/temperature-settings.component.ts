/*
 * Loads, edits and saves the temperature sensors of one vehicle, or a common set for the company.
 * The server's text is read into `read`, from which three writable copies start: `sensors` is what
 * the form shows, `stored` what the server is known to hold, and `sent` what the last save
 * carried. The form counts as unsaved while the first two differ. Saving for a vehicle reads the
 * server again and merges before it sends; the company's set is sent as entered.
 */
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
import { EMPTY } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { Icon } from '../../components/icon/icon';
import { pickPlace } from '../../components/place-picker/pick-place';
import { mergedRecord } from '../../components/record-form/merge';
import { isSame } from '../../domain/same';
import { pointText } from '../../domain/zones';
import type { TemperatureSensorEntry } from '../../interfaces/settings';
import { readingOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { load } from '../../services/load';
import { Positioning } from '../../services/platform/position';
import { Session } from '../../services/session';
import { Texts, TextPipe } from '../../services/texts';
import { whomItAffects } from '../whom-it-affects';
import { Unsent } from '../unsent';
import { SensorFields } from './sensor-fields';
import { companySensors, newSensors, readSensors, vehicleSensors } from './sensors';
import { TemperatureSettingsApi } from './temperature-settings-api';

/**
 * Laid over a sensor whose device was removed. It is also switched off, since one that is on
 * without a serial number would block the next save.
 */
const NO_DEVICE = { editEnable: false, imei: '' };

/**
 * Returns an updater instead of a list, so that the same change can be applied to several signals.
 * The other sensors keep their objects.
 */
const changed =
  (sensor: TemperatureSensorEntry['sensor'], change: Partial<TemperatureSensorEntry>) =>
  (sensors: readonly TemperatureSensorEntry[]) =>
    sensors.map(each => (each.sensor === sensor ? { ...each, ...change } : each));

/** Up to four temperature sensors: those of the chosen vehicle, or the same ones for all vehicles of the company. */
@Component({
  selector: 'app-temperature-settings',
  imports: [Blank, Icon, Late, SensorFields, TextPipe],
  templateUrl: './temperature-settings.component.html',
  styleUrl: './temperature-settings.component.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TemperatureSettingsComponent {
  private readonly api = inject(TemperatureSettingsApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly positioning = inject(Positioning);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** "Vin" for the chosen vehicle, "All" for the company. */
  readonly paraVin = input.required<string>();
  /** The chosen vehicle; null if the settings are about the whole company. */
  private readonly vehicle = computed(() => (this.paraVin() === 'Vin' ? this.session.vehicle() : null), {
    // Another object for the same vehicle does not count as a change.
    equal: (a, b) => a?.vin === b?.vin,
  });
  private readonly vin = computed(() => this.vehicle()?.vin);

  protected readonly kept = load(this.vin, vin => (vin ? this.api.sensors(vin) : EMPTY));
  private readonly offered = load(this.vin, vin => (vin ? this.api.serials(vin) : EMPTY));
  /**
   * Undefined, not an empty list, for the company: that is how the fields know that they are about
   * all vehicles.
   */
  protected readonly serials = computed(() => (this.vin() ? (this.offered().value ?? []) : undefined));
  /**
   * The company has nothing to load, so its form is ready at once. A vehicle's form needs its text
   * first, or defaults could be saved over real sensors.
   */
  protected readonly known = computed(() => !this.vin() || this.kept().value !== undefined);
  /**
   * A plain text, so a new answer with the same content leaves `read` as it is, and with it
   * whatever the user has typed.
   */
  private readonly told = computed(() => this.kept().value ?? '');
  private readonly read = computed((): readonly TemperatureSensorEntry[] =>
    this.vin() ? readSensors(this.told()) : newSensors('0,0'),
  );
  protected readonly stored = linkedSignal(this.read);
  /**
   * Starts again from `read` whenever that changes, for example for another vehicle, which drops
   * the entries made for the previous one.
   */
  protected readonly sensors = linkedSignal(this.read);
  /** What the last save has sent. It may be stored, even if that has failed. */
  private readonly sent = linkedSignal(this.read);
  protected readonly busy = signal(false);

  constructor() {
    // a sensor that was only brought into view is no entry yet
    const entries = (sensors: readonly TemperatureSensorEntry[]) =>
      sensors.map(sensor => ({ ...sensor, visible: true }));
    const unsaved = () => !isSame(entries(this.sensors()), entries(this.stored()));
    const reset = () => this.sensors.set(this.stored());
    inject(Unsent).watch({ name: 'Temperature sensors', unsaved, reset }, inject(DestroyRef));
  }

  protected change(sensor: TemperatureSensorEntry['sensor'], change: Partial<TemperatureSensorEntry>) {
    this.sensors.update(changed(sensor, change));
  }

  /**
   * Brings the first hidden sensor into view. There are four entries in all, so a company form,
   * which starts with one, takes three more.
   */
  protected addMoreTemp() {
    const next = this.sensors().find(({ visible }) => !visible);
    if (next) this.change(next.sensor, { visible: true });
    else void this.common.presentToast('Exceeded maximum number of temperature');
  }

  /**
   * Locating takes time, so the vehicle and the old place are remembered and compared afterwards.
   * The result is used only if both are still the same.
   */
  protected async currentLocation({ sensor, latLng }: TemperatureSensorEntry) {
    const vin = this.vin();
    const found = await this.positioning.locate();
    const now = this.sensors().find(each => each.sensor === sensor);
    if (vin !== this.vin() || now?.latLng !== latLng) return; // the user has already tapped a place
    if ('failure' in found) void this.common.presentToast(found.failure);
    else this.change(sensor, { latLng: pointText(found) });
  }

  protected async mapLocation({ sensor, latLng }: TemperatureSensorEntry) {
    const picked = await pickPlace(this.dialogs, latLng);
    if (picked) this.change(sensor, { latLng: picked.point });
  }

  /**
   * The checks that need no server come first, then the question, then the fresh reading, and the
   * save last. Each step that fails ends the method with a message, and what was entered stays in
   * the form.
   */
  protected async submit() {
    const { t } = this.texts;
    const entered = this.sensors();
    const vehicle = this.vehicle();
    if (!entered.some(({ editEnable }) => editEnable))
      return this.common.presentToast("Sorry your request cann't access. Please make sure any check box are enabled");
    // An entry such as "1.2.3" gives NaN and is stopped here, also for sensors that are not
    // ticked.
    if (entered.some(({ min, max }) => isNaN(Number(min)) || isNaN(Number(max))))
      return this.common.presentToast('Please Enter Valid Numbers');
    if (!(await this.confirm(whomItAffects(this.texts, vehicle)))) return;
    const sensors = vehicle ? await this.once(() => this.overStored(entered, vehicle.vin)) : entered;
    if (!sensors) return this.common.presentToast('The data did not load');
    const sent = vehicle ? vehicleSensors(sensors) : companySensors(sensors);
    // A list has no key "lacks", so this tells the single sensor without a device from the sensors
    // to send.
    if ('lacks' in sent) return this.common.presentAlert(t('Alert'), t('Add device id in ') + sent.lacks.name);
    // Set before the request goes out: if the answer is lost, the server may hold these values all
    // the same, and the next merge has to know them.
    this.sent.set(sensors);
    const saved = await this.once(() => this.api.save(sent, vehicle?.vin ?? 'All'));
    if (saved) this.stored.set(sensors);
    await this.common.presentToast(saved ? 'Changes saved' : 'Changes not saved');
  }

  /**
   * Lays what the user has changed over the sensors that are stored now: somebody else may have changed some of them.
   * Null if these did not load.
   */
  private async overStored(entered: readonly TemperatureSensorEntry[], vin: string) {
    const text = await readingOf(() => this.api.sensors(vin));
    if (typeof text !== 'string') return null;
    // Taken before `stored` is overwritten below. Say the limit was 10, a save of 33 seemed to
    // fail, and the user puts 10 back. Compared with `stored` alone, 10 would look untouched and
    // the server's 33 would win; `sent` shows that it was changed.
    const known = [this.stored(), this.sent()];
    const now = readSensors(text);
    // Matching by index works because readSensors gives the same four sensors in the same order,
    // whatever the text holds.
    const sensors = now.map((sensor, i) =>
      mergedRecord(
        entered[i],
        known.map(sensors => sensors[i]),
        sensor,
      ),
    );
    // The fresh reading becomes the base even before the save, so the user's own changes still
    // count as unsaved if the save fails.
    this.stored.set(now);
    this.sensors.set(sensors);
    return sensors;
  }

  protected async remove({ sensor, name, io }: TemperatureSensorEntry) {
    const { t, n, splitNameArabic } = this.texts;
    const vehicle = this.vehicle()!;
    const plate = n(splitNameArabic(vehicle.plateNo));
    const question = `${t('Are you sure you want to remove this ')}${name}${t(' device from ')}${plate}`;
    if (!(await this.confirm(question))) return;
    const says = await this.once(() => this.api.remove(vehicle.vin, io));
    // Any other answer finds no entry here, so nothing is changed and the failure is told.
    const told = { Success: 'Device removed successfully', 'No Data': 'Device not available' }[says as string];
    // "No Data" clears the device as well. All three copies change, so the removal is no unsaved
    // entry, and a later merge does not take it for one. Other edits stay in the form.
    if (told) for (const sensors of [this.sensors, this.stored, this.sent]) sensors.update(changed(sensor, NO_DEVICE));
    await this.common.presentToast(told ?? 'Changes not saved');
  }

  /**
   * False while something is being saved or removed, so a second press neither asks nor sends.
   */
  private async confirm(message: string): Promise<boolean> {
    if (this.busy()) return false;
    const question = { header: this.texts.t('Warning'), message, buttons: ['Cancel', 'Confirm'] };
    return (await this.common.ask(question)) === 'Confirm';
  }

  /**
   * Holds `busy` for as long as the work runs, and releases it also when the work fails.
   */
  private async once<T>(work: () => Promise<T>): Promise<T> {
    this.busy.set(true);
    return this.common.waitFor(work()).finally(() => this.busy.set(false));
  }
}
