import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { firstValueFrom, fromEvent, map, startWith } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import { ContactFields, contactFields } from '../../components/contacts/contacts';
import type { FieldOf } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { GroupList } from '../../components/group-tree/group-list';
import { groupListNodes } from '../../components/group-tree/nodes';
import { ChoiceField } from '../../components/record-form/choice';
import { type Form, type FormMessage, type Key, type Outcome, recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { Icon } from '../../components/icon/icon';
import { Segment } from '../../components/segment/segment';
import { ZoneChoice } from '../../components/zones/zone-choice';
import { hasBadAddress, isTooLong, newAddresses, partsOf } from '../../domain/contacts';
import { DAY_NAMES, WEEK_DAYS } from '../../domain/week-days';
import type { ZoneAlertSettings } from '../../interfaces/zone-alerts';
import { readingOf } from '../../services/answer-of';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { CacheRefresh } from '../../services/vehicle/cache-refresh';
import { MailCheck } from '../../services/vehicle/mail-check';
import { ZonesApi } from '../../services/zones/zones-api';
import { tickedNodes } from '../../shared-mod/check-tree/tree';
import { withZonesAndPlates, type ZoneLink } from '../links';
import { ZoneAlertsApi } from '../zone-alerts-api';
import { ALERT_HOURS, VALID_FOR, type ZoneLinkEntries, zoneLinkEntries, type ZoneLinkMode } from './entries';
import { alertData, linkText, type Pair, pairs, replacedValues } from './request';

const STEPS = ['Vehicles', 'Zones', 'Alerts'] as const;
type Step = (typeof STEPS)[number];
const NO_STEPS: readonly Step[] = [];
/** The steps with a field of their own. All other fields are in the last step. */
const STEP_OF: { readonly [K in Key<ZoneLinkEntries>]?: Step } = { vehicles: 'Vehicles', zones: 'Zones' };
/** In a narrower window, zones, vehicles and alerts don't fit side by side. */
const WIDE_PX = 900;

const DAYS = WEEK_DAYS.map((value, i) => ({ value, label: DAY_NAMES[i] }));

const AWAY = { tell: 'That did not work. Try again.' };
const GONE = { tell: 'Somebody has deleted or changed this meanwhile. Open it again.' };
const REFUSALS: { readonly [K in Key<ZoneLinkEntries>]?: FormMessage } = {
  zones: { header: 'Error', tell: 'Please Select GeoZone' },
  vehicles: { header: 'Error', tell: 'Please Select Plate Numbers' },
  days: { header: 'Error', tell: 'Please Select Days' },
  validFor: { header: 'Error', tell: 'Please Select Valid For' },
  numbers: { header: 'Error', tell: 'Enter Max 10 Numbers' },
  addresses: { tell: 'You have entered an invalid email address!' },
};
const TITLES = { add: 'Add association', edit: 'Edit association', multi: 'Edit associations' };

/** The first two entries of a list. The server has only ever used two numbers and two addresses. */
const two = (list: string) => partsOf(list).slice(0, 2).join(',');

/** Links vehicles to zones, and sets who is told when they enter or leave. Or changes that for existing links. */
@Component({
  selector: 'app-geofence-association-model',
  imports: [ChoiceField, ContactFields, DigitsPipe, Field, GroupList, Icon, RecordForm, Segment, TextPipe, ZoneChoice],
  templateUrl: './geofence-association-model.component.html',
  styleUrl: './geofence-association-model.component.scss',
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GeofenceAssociationModelComponent {
  private readonly api = inject(ZoneAlertsApi);
  private readonly mails = inject(MailCheck);
  private readonly cache = inject(CacheRefresh);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly session = inject(Session);
  private readonly zones = inject(ZonesApi);

  readonly mode = input<ZoneLinkMode>('add');
  /** The links to change. The form begins with the values of the first one. */
  readonly multiRow = input<readonly ZoneLink[]>([]);

  protected readonly titles = TITLES;
  protected readonly alertKinds = [
    { key: 'status', label: 'Status' },
    { key: 'onLeave', label: 'On Leave' },
    { key: 'onEnter', label: 'On Enter' },
  ] as const;
  protected readonly phone = inject(AppPlatform).phone;
  /** The steps of the form; undefined if all parts fit side by side. This changes when a tablet is turned. */
  protected readonly steps = toSignal(
    fromEvent(window, 'resize').pipe(
      startWith(null),
      map(() => (innerWidth < WIDE_PX ? STEPS : NO_STEPS)),
    ),
    { requireSync: true },
  );
  protected readonly step = linkedSignal<Step>(() => (this.locked() ? 'Alerts' : 'Vehicles'));

  /** The link to change, if it is a single one. */
  private readonly stored = storedRow<ZoneLink>(
    () => (this.mode() === 'edit' ? this.multiRow()[0] : undefined),
    () => this.zones.links().pipe(map(rows => rows && withZonesAndPlates(rows, [], []))),
    (links, { id, vin }) => links.find(link => link.id === id && link.vin === vin),
  );
  protected readonly form: Form<ZoneLinkEntries> = recordForm<ZoneLinkEntries>({
    stored: this.stored,
    record: () => zoneLinkEntries(this.mode(), this.stored() ? [this.stored()!] : this.multiRow()),
    fields: entered => this.fields(entered),
    check: ({ numbers, addresses }) => ({
      numbers: isTooLong(two(numbers)) ? REFUSALS.numbers?.tell : undefined,
      addresses: hasBadAddress(two(addresses), this.listed()) ? REFUSALS.addresses?.tell : undefined,
    }),
    missing: first => this.refuse(first),
    adds: () => this.mode() === 'add',
    save: (entered, changed) => this.save(entered, changed),
  });
  private readonly listed = () => this.form.at('addresses').before();

  /** The vehicles and zones of existing links can't be changed. */
  protected readonly locked = computed(() => this.mode() !== 'add');
  protected readonly expiry = computed(() => this.stored()?.validityExp || '');
  protected readonly vehicles = computed(() => new Set(this.form.at('vehicles').value()));

  constructor() {
    const { desktop } = inject(AppPlatform);
    const { host } = this;
    const search = () => host.querySelector<HTMLElement>('app-group-list input')?.focus();
    // new links begin with their vehicles. Not on a phone: its keyboard would cover half of the list
    afterNextRender(() => {
      if (desktop && !this.locked()) host.closest('ion-modal')?.addEventListener('didPresent', search, { once: true });
    });
  }

  protected shows = (step: Step) => !this.steps().length || this.step() === step;
  /** "Next" keeps its place, so the focus goes to the heading of the new step: a screen reader then says what is there. */
  protected next() {
    this.step.update(step => STEPS[STEPS.indexOf(step) + 1]);
    afterNextRender({ read: () => this.host.querySelector('h3')?.focus() }, { injector: this.injector });
  }
  protected tick(vehicles: ReadonlySet<string>) {
    this.form.at('vehicles').set([...vehicles]);
  }

  private fields(entered: ZoneLinkEntries): FieldOf<ZoneLinkEntries>[] {
    const whole = this.mode() !== 'multi';
    const asksEnd = whole && (!this.expiry() || this.form.changed().includes('validFor'));
    return [
      { key: 'zones', label: 'Zones', required: REFUSALS.zones?.tell },
      { key: 'vehicles', label: 'Vehicles', required: REFUSALS.vehicles?.tell },
      { key: 'days', label: 'Days', kind: 'choices', choices: () => DAYS, required: whole && REFUSALS.days?.tell },
      {
        key: 'validFor',
        label: 'Valid For',
        kind: 'choice',
        hint: 'Select Valid For',
        choices: () => VALID_FOR,
        required: asksEnd && REFUSALS.validFor?.tell,
      },
      {
        key: 'between',
        label: 'Send-Between',
        kind: 'choice',
        hint: 'Select Send Between Time',
        choices: () => ALERT_HOURS,
        required: whole,
      },
      ...contactFields(entered).map(field => ({ ...field, required: false })),
    ];
  }

  /** Shows the step that has this field. */
  private refuse(field: Key<ZoneLinkEntries>): FormMessage {
    this.step.set(STEP_OF[field] ?? 'Alerts');
    return REFUSALS[field] ?? {};
  }

  private async save(
    entered: ZoneLinkEntries,
    changed: readonly Key<ZoneLinkEntries>[],
  ): Promise<Outcome<ZoneLinkEntries>> {
    const addresses = entered.mail ? newAddresses(two(entered.addresses), this.listed()) : [];
    const mail = await firstValueFrom(this.mails.check(addresses));
    if (mail === 'away') return AWAY;
    if (mail === 'invalid') return { ...this.refuse('addresses'), at: 'addresses' };

    const links = await this.toSave(entered);
    if (!links) return AWAY;
    if (!links.length) return GONE;
    const saved = await firstValueFrom(this.api.save(this.settings(links, entered, changed)));
    if (!saved) return AWAY;
    this.cache.zones([...new Set(links.map(({ vin }) => vin))]);
    return { done: saved, tell: 'Geofence associated successfully' };
  }

  /**
   * The links to save. If many are changed, one that somebody else has removed meanwhile is left out: the server would
   * refuse them all. Null if the list of links did not load.
   */
  private async toSave({ vehicles, zones }: ZoneLinkEntries): Promise<readonly Pair[] | null> {
    if (this.mode() === 'add') return pairs(this.inOrder(vehicles), zones);
    if (this.mode() === 'edit') return this.multiRow(); // the form has just found it in the list
    const rows = await readingOf(() => this.zones.links());
    if (!rows) return null;
    const idOf = ({ id, vin }: ZoneLink) => `${id}#${vin}`;
    const stored = new Set(withZonesAndPlates(rows, [], []).map(idOf));
    return this.multiRow().filter(link => stored.has(idOf(link)));
  }

  private settings(
    links: readonly Pair[],
    entered: ZoneLinkEntries,
    changed: readonly Key<ZoneLinkEntries>[],
  ): ZoneAlertSettings {
    const companyId = this.session.company();
    const userId = this.session.user();
    const geozoneData = alertData(this.mode(), userId, entered);
    const settings = { geozoneData, vin: links.map(linkText) };
    const before = this.stored() ?? this.multiRow()[0];
    if (!before) return settings;
    return {
      ...settings,
      companyId,
      userId,
      branchId: companyId,
      oldValue: replacedValues(before, geozoneData, changed),
    };
  }

  /** The vehicles in the order of the tree. */
  private inOrder(vins: readonly string[]) {
    const nodes = tickedNodes(groupListNodes(storageVariable.groupAndVin ?? []), new Set(vins));
    return nodes.filter(({ children }) => !children).map(({ value, plate }) => ({ vin: value, plateNo: plate }));
  }
}
