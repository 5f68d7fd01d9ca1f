import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, input, linkedSignal } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { FigureInput } from '../../components/field/figure';
import { textOf } from '../../domain/text';
import { answerOf, readingOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { Texts, TextPipe } from '../../services/texts';
import { CacheRefresh } from '../../services/vehicle/cache-refresh';
import { whomItAffects } from '../whom-it-affects';
import { type SettingChange, setting } from '../setting';
import { SettingSwitch } from '../setting-switch';
import { Unsent } from '../unsent';
import { AlertSettingsApi } from './alert-settings-api';
import { ALERT_KINDS } from './kinds';
import { alertRequest } from './request';
import { type AlertState, alertState, type AlertStates, companyStates, vehicleStates } from './states';

type Limit = 'speed' | 'interval';
const LIMITS = {
  speed: { label: 'Speed limit', unit: 'km/h' },
  interval: { label: 'Interval', unit: 'min' },
} as const;

/** Switches for the types of alert: for the chosen vehicle, or for all vehicles of the company. */
@Component({
  selector: 'app-alert-settings',
  imports: [Blank, FigureInput, Late, SettingSwitch, TextPipe],
  templateUrl: './alert-settings.component.html',
  styleUrl: './alert-settings.component.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertSettingsComponent {
  private readonly api = inject(AlertSettingsApi);
  private readonly cache = inject(CacheRefresh);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** "All" for the company. Any other text means the chosen vehicle. */
  readonly paraVin = input.required<string>();
  private readonly company = computed(() => this.paraVin() === 'All');
  private readonly vin = computed(() => (this.company() ? 'All' : this.session.vehicle()!.vin));

  protected readonly rules = load(this.vin, vin => this.api.rules(vin));
  private readonly told = computed(() => this.rules().value ?? []);
  private readonly states = linkedSignal<AlertStates>(() =>
    this.company() ? companyStates(this.told()) : vehicleStates(this.told()),
  );
  /** Limits that the user has typed, but not sent yet. */
  protected readonly edits = linkedSignal<unknown, Readonly<Record<string, Partial<AlertState>>>>({
    source: this.told,
    computation: () => ({}),
  });

  /** Disables the switches until the fleet has loaded: a rule is made for each of its vehicles. */
  protected readonly rests = computed(() => this.company() && this.fleet.state() !== 'ready');
  protected readonly limits = LIMITS;
  protected readonly alerts = ALERT_KINDS.map(kind => ({
    ...kind,
    toggle: setting(
      () => alertState(this.states(), kind.type).on,
      on => this.toggleChange(on, kind.type),
    ),
  }));

  constructor() {
    const isChanged = ([type, edit]: [string, Partial<AlertState>]) =>
      (['speed', 'interval'] as const).some(name => (edit[name] ?? this.held(type, name)) !== this.held(type, name));
    const unsaved = () => Object.entries(this.edits()).some(isChanged);
    inject(Unsent).watch({ name: 'Alerts', unsaved, reset: () => this.edits.set({}) }, inject(DestroyRef));
  }

  protected limit = (type: string, name: Limit) => this.edits()[type]?.[name] ?? this.held(type, name);

  private held = (type: string, name: Limit) =>
    alertState(this.states(), type)[name] || (name === 'speed' ? this.overspeed() : '');

  /** The company's own speed limit, for alerts without one. */
  private overspeed = () => textOf(this.session.settings().OverSpeed);

  protected edit(type: string, name: Limit, typed: string) {
    this.edits.update(all => ({ ...all, [type]: { ...all[type], [name]: typed } }));
  }

  private async toggleChange(on: boolean, type: string): Promise<SettingChange> {
    const edit = on ? this.edits()[type] : undefined; // what is typed must not keep an alert from being switched off
    if ((edit?.speed && !(Number(edit.speed) > 0)) || (edit?.interval && !(Number(edit.interval) >= 1)))
      return void this.common.presentToast('Please Enter Valid Numbers');
    const vin = this.vin();
    const vehicle = this.company() ? null : this.session.vehicle();
    if (!vehicle && !this.fleet.list().length) return void this.common.presentToast('The company has no vehicle yet.');
    const shown = alertState(this.states(), type);
    const wanted = await this.confirm(on);
    if (!wanted) return;
    // somebody else may have changed the limits since they were read
    const now = await this.stored(type, vin);
    if (!now) return 'failed';
    const vehicles = vehicle ? [vehicle] : (await this.fleet.renewed())?.list; // colleagues may have added some
    if (!vehicles) return 'failed';
    const speed = (edit?.speed ?? (now.speed || shown.speed)) || this.overspeed();
    const minutes = edit?.interval ?? (now.interval || shown.interval); // some alerts that are off tell no interval
    const mail = wanted.includes('mail') ? await this.mailAddress() : '';
    const company = this.session.company();
    const user = this.session.user();
    const request = alertRequest({ company, user, type, on, speed, interval: minutes, mail, vehicles });
    // if the answer was lost, it may be saved all the same
    const saved = (await this.api.save(request)) || (now.on !== on && (await this.stored(type, vin))?.on === on);
    if (!saved) return 'failed';
    // another vehicle may be shown by now
    if (vin === this.vin()) this.take(type, { on, speed, interval: request.interval.split('#')[0] }, edit);
    const refreshed = vehicle ? this.cache.vehicle(vehicle.vin) : this.cache.company();
    if (await answerOf(refreshed)) void this.common.presentToast('Settings changed successfully');
  }

  /** An alert as the server has it now. Null if that did not load. */
  private async stored(type: string, vin: string): Promise<AlertState | null> {
    const rules = await readingOf(() => this.api.rules(vin));
    return rules && alertState(vin === 'All' ? companyStates(rules) : vehicleStates(rules), type);
  }

  /** Shows what was saved. Limits that were typed while the request was running stay: they are not sent yet. */
  private take(type: string, saved: AlertState, sent?: Partial<AlertState>) {
    this.states.update(all => ({ ...all, [type]: saved }));
    if (this.edits()[type] === sent) this.edits.update(({ [type]: _, ...edits }) => edits);
  }

  /** Asks the user. Resolves to null if the answer is no, or else to the ticked options. */
  private confirm(on: boolean): Promise<string[] | null> {
    const { t } = this.texts;
    const message = whomItAffects(this.texts, this.company() ? null : this.session.vehicle());
    const question = { header: t('Warning'), message, buttons: ['Cancel', 'Confirm'] as const };
    return on
      ? this.common.enter(question, [{ type: 'checkbox', label: t('Email notification'), value: 'mail' }])
      : this.common.ask(question).then(answer => (answer === 'Confirm' ? [] : null));
  }

  private async mailAddress(): Promise<string> {
    const mail = await answerOf(this.api.mailAddress());
    if (!mail) void this.common.presentToast('Email Id not known add your email in your profile');
    return mail ?? '';
  }
}
