import { ChangeDetectionStrategy, Component, computed, inject, input, model, signal, untracked } from '@angular/core';
import { groupNodes } from '../../components/group-tree/nodes';
import { Icon } from '../../components/icon/icon';
import { SheetButton } from '../../components/sheet/sheet-button';
import type { VehicleChoice } from '../../domain/reports/choice';
import { fullName } from '../../domain/text';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { tickedNodes, type TreeNode } from '../../shared-mod/check-tree/tree';
import { groupsOf, groupSummary, inGroups, plateSummary } from './phone-lists';

const SHEET = () => import('../../components/group-tree/vehicle-sheet');
let fields = 0;

interface Picker {
  label: string;
  /** What is chosen. */
  text: string;
  count: number;
  rests?: boolean;
  open: () => Promise<void>;
}

/** The vehicles that a report is about: a desktop picks them from their tree, a phone from the groups chosen first. */
@Component({
  selector: 'app-report-vehicles',
  imports: [Icon, SheetButton, TextPipe],
  template: `
    @for (picker of pickers(); track picker.label) {
      @let wrong = !picker.rests && !picker.count && fault();
      <div class="f">
        <span class="f__name" [id]="id + picker.label">{{ picker.label | t }}</span>
        <button
          app-sheet-button
          [count]="picker.count"
          [id]="id + picker.label + '-choice'"
          [disabled]="picker.rests"
          [attr.aria-invalid]="!!wrong || null"
          [attr.aria-describedby]="wrong ? id + 'fault' : null"
          [labels]="id + picker.label + ' ' + id + picker.label + '-choice'"
          (click)="picker.open()"
        >
          {{ picker.text }}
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

  /** None until somebody chooses; a phone picks a list, a desktop a text. */
  readonly vin = model<VehicleChoice>();
  /** What to enter, while none is chosen that has to be. */
  readonly fault = input<string>();

  private readonly vins = computed(() => {
    const vin = this.vin() ?? '';
    if (vin === 'All') return [];
    return typeof vin === 'string' ? vin.split(',').filter(Boolean) : vin;
  });
  private readonly plates = computed(() =>
    this.vins()
      .slice(0, 5)
      .map(vin => this.texts.n(this.texts.splitNameArabic(untracked(() => this.fleet.vehicle(vin))?.plateNo ?? vin))),
  );

  /** A phone's chosen groups. */
  private readonly groups = signal<readonly string[]>([]);

  protected readonly pickers = computed((): Picker[] => {
    const { t } = this.texts;
    const { length: count } = this.vins();
    const none = this.vin() === 'All' ? 'All' : this.phone ? 'Plate Number' : 'Click here to select!';
    const plates = this.texts.list(this.phone ? plateSummary(this.plates()) : this.plates());
    const vehicles = { label: 'Vehicles', text: plates || t(none), count };
    if (!this.phone) return [{ ...vehicles, open: () => this.openGroupPlateNoTree() }];
    const groups = this.groups();
    const names = groupSummary(groups, groupsOf(untracked(this.fleet.list))).map(t);
    return [
      {
        label: 'Group',
        text: this.texts.list(names) || t('Select group'),
        count: groups.length,
        open: () => this.pickGroups(),
      },
      { ...vehicles, rests: !groups.length, open: () => this.pickVehicles() },
    ];
  });

  protected async openGroupPlateNoTree() {
    const nodes = this.read(vehicles => groupNodes(vehicles, { none: 'NoneGroup', root: 'Select all' }));
    const picked = await this.dialogs.open(SHEET, { nodes, chosen: this.vins() }, 'sheet');
    if (!Array.isArray(picked)) return;
    const inOrder = tickedNodes(nodes(), new Set(picked)).filter(({ children }) => !children);
    this.vin.set(inOrder.map(({ value }) => value).join(','));
  }

  private async pickGroups() {
    const nodes = this.read(vehicles =>
      all(groupsOf(vehicles).map(group => ({ id: group, text: group, value: group }))),
    );
    const picked = await this.dialogs.open(
      SHEET,
      { heading: 'Group', hint: 'Search', noun: 'groups', nodes, chosen: this.groups() },
      'sheet',
    );
    if (!Array.isArray(picked)) return;
    this.groups.set(picked);
    // a vehicle that can't be seen any more is not asked about
    const left = new Set(inGroups(this.fleet.list(), picked).map(({ vin }) => vin));
    if (this.vins().length) this.vin.set(this.vins().filter(vin => left.has(vin)));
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
    if (Array.isArray(picked)) this.vin.set(picked);
  }

  /** The fleet as it is when a sheet opens: live data moves nothing under the user's finger. */
  private read = (make: (vehicles: readonly LiveVehicleRecord[]) => readonly TreeNode[]) => () =>
    this.fleet.state() === 'ready' ? untracked(() => make(this.fleet.list())) : [];
}

const all = (children: readonly TreeNode[]): TreeNode[] => [
  { id: '/', text: 'Select all', value: 'Select all', children },
];
