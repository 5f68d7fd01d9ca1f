import { ChangeDetectionStrategy, Component, computed, inject, input, model, signal, untracked } from '@angular/core';
import { groupNodes } from '../../components/group-tree/nodes';
import { Icon } from '../../components/icon/icon';
import { SheetButton } from '../../components/sheet/sheet-button';
import type { ChosenVehicles } from '../../domain/reports/choice';
import { fullName } from '../../domain/text';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { whenShown } from '../../services/while-shown';
import { tickedNodes, type TreeNode, treeRows } from '../../shared-mod/check-tree/tree';
import { groupsOf, groupSummary, inGroups, NO_GROUP, plateSummary } from './phone-lists';

const SHEET = () => import('../../components/group-tree/vehicle-sheet');
let fields = 0;

interface Picker {
  label: string;
  /** What is chosen. */
  names: readonly string[];
  /** What the field says if nothing is chosen. */
  none: string;
  count: number;
  /** The error message, if the field is not the one for vehicles. */
  missing?: string;
  rests?: boolean;
  open: () => Promise<void>;
}

/**
 * Chooses the vehicles for a report. On a desktop, they are in a tree. On a phone, the user first chooses groups and
 * then their vehicles.
 */
@Component({
  selector: 'app-report-vehicles',
  imports: [Icon, SheetButton, TextPipe],
  template: `
    @for (picker of pickers(); track picker.label) {
      @let wrong = !picker.rests && !picker.count && fault() && (picker.missing ?? fault());
      <div class="f">
        <span class="f__name" [id]="id + picker.label">{{ picker.label | t }}</span>
        <button
          app-sheet-button
          [names]="picker.names"
          [count]="picker.count"
          [id]="id + picker.label + '-choice'"
          [value]="picker.count || ''"
          [disabled]="picker.rests"
          [attr.aria-invalid]="!!wrong || null"
          [attr.aria-describedby]="wrong ? id + 'fault' : null"
          [labels]="id + picker.label + ' ' + id + picker.label + '-choice'"
          (click)="picker.open()"
        >
          {{ picker.none | t }}
        </button>
        @if (wrong) {
          <small [id]="id + 'fault'"><app-icon name="warning-circle" />{{ wrong | t }}</small>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
    }
    .f {
      grid-template-columns: minmax(0, 1fr);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportVehicles {
  private readonly dialogs = inject(Dialogs);
  private readonly fleet = inject(FleetStore);
  private readonly phone = inject(AppPlatform).phone;
  private readonly texts = inject(Texts);
  protected readonly id = `report-vehicles-${fields++}-`;

  /** Undefined until the user has chosen. Phones set a list, desktops a text. */
  readonly vin = model<ChosenVehicles>();
  /** Whether the report is about the whole fleet as long as no vehicles are chosen. */
  readonly orAll = input(false);
  /** The error message if vehicles are missing. */
  readonly fault = input<string>();

  /** The choice that stands for all vehicles of the groups that are chosen on a phone. */
  private readonly wholeGroups = signal<readonly string[]>([]);
  /** Whether no single vehicles are chosen, as the report is about all. */
  private readonly whole = computed(() => this.vin() === 'All' || this.vin() === this.wholeGroups());

  private readonly vins = computed(() => {
    const vin = this.vin() ?? '';
    if (this.whole()) return [];
    return typeof vin === 'string' ? vin.split(',').filter(Boolean) : vin;
  });
  private readonly plates = computed(() =>
    this.vins()
      .slice(0, 5)
      .map(vin => this.texts.n(this.texts.splitNameArabic(untracked(() => this.fleet.vehicle(vin))?.plateNo ?? vin))),
  );

  /** The groups that are chosen on a phone. */
  private readonly groups = signal<readonly string[]>([]);

  /** What stands in place of the plates, as a text key. */
  private withoutPlates() {
    if (this.whole()) return 'All';
    return this.phone ? 'Plate Number' : 'Click here to select!';
  }

  protected readonly pickers = computed((): Picker[] => {
    const { t } = this.texts;
    const { length: count } = this.vins();
    const names = this.phone ? plateSummary(this.plates()) : this.plates();
    const vehicles = { label: 'Vehicles', names, none: this.withoutPlates(), count };
    if (!this.phone) return [{ ...vehicles, open: () => this.openGroupPlateNoTree() }];
    const groups = this.groups();
    return [
      {
        label: 'Group',
        names: groupSummary(groups, groupsOf(untracked(this.fleet.list)), t),
        none: 'Select group',
        count: groups.length,
        missing: 'Select group',
        open: () => this.pickGroups(),
      },
      { ...vehicles, rests: !groups.length, open: () => this.pickVehicles() },
    ];
  });

  constructor() {
    whenShown(() => this.fleet.catchUp());
  }

  protected async openGroupPlateNoTree() {
    const nodes = this.read(vehicles => groupNodes(vehicles, { none: NO_GROUP, root: 'Select all' }));
    const picked = await this.dialogs.open(SHEET, { nodes, chosen: this.vins() }, 'sheet');
    if (!Array.isArray(picked)) return;
    const tree = nodes();
    const inOrder = tickedNodes(tree, new Set(picked)).filter(({ children }) => !children);
    const vehicles = treeRows(tree).filter(({ node }) => !node.children);
    this.choose(
      inOrder.map(({ value }) => value),
      vehicles.length,
    );
  }

  private async pickGroups() {
    const nodes = this.read(vehicles =>
      all(groupsOf(vehicles).map(group => ({ id: group, text: group, isWord: group === NO_GROUP, value: group }))),
    );
    const picked = await this.dialogs.open(
      SHEET,
      { heading: 'Group', hint: 'Search', noun: 'groups', nodes, chosen: this.groups() },
      'sheet',
    );
    if (!Array.isArray(picked)) return;
    this.groups.set(picked);
    // drops vehicles whose group is no longer chosen
    const left = new Set(inGroups(this.fleet.list(), picked).map(({ vin }) => vin));
    if (this.orAll() || this.vins().length) this.choose(this.vins().filter(vin => left.has(vin)));
  }

  private async pickVehicles() {
    const nodes = this.read(vehicles =>
      all(
        inGroups(vehicles, this.groups()).map(({ vin, plateNo }) => ({
          id: vin,
          text: fullName(plateNo) || '--',
          value: vin,
          plate: plateNo,
        })),
      ),
    );
    const picked = await this.dialogs.open(SHEET, { hint: 'Plate No', nodes, chosen: this.vins() }, 'sheet');
    if (Array.isArray(picked)) this.choose(picked);
  }

  /** Takes all vehicles for "All". If the report can do without a choice, none means all: on a phone, of the groups. */
  private choose(vins: readonly string[], all = this.fleet.list().length) {
    const chosen = this.orAll() && !vins.length ? this.allOfGroups() : vins;
    if (this.orAll() && (!chosen.length || chosen.length === all)) this.vin.set('All');
    else this.vin.set(this.phone ? chosen : chosen.join(','));
  }

  private allOfGroups() {
    this.wholeGroups.set(inGroups(this.fleet.list(), this.groups()).map(({ vin }) => vin));
    return this.wholeGroups();
  }

  /** The vehicles as they are when a sheet opens: with live data, rows would move while the user ticks them. */
  private read = (make: (vehicles: readonly LiveVehicleRecord[]) => readonly TreeNode[]) => () =>
    this.fleet.state() === 'ready' ? untracked(() => make(this.fleet.list())) : [];
}

const all = (children: readonly TreeNode[]): TreeNode[] => [
  { id: '/', text: 'Select all', isWord: true, value: 'Select all', children },
];
