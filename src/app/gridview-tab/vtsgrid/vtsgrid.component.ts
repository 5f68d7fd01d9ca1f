import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  model,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { Late } from '../../components/answer/late';
import { foundVehicles } from '../../components/vehicle-list/found-vehicles';
import { NoneFound } from '../../components/vehicle-list/none-found';
import { VehicleList } from '../../components/vehicle-list/vehicle-list';
import { type FleetSort } from '../../domain/fleet-list';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { PushRegistration } from '../../services/shell/push-registration';
import { Session } from '../../services/session';
import { UpdatePrompt } from '../../services/shell/update-prompt';
import { VehiclePane } from '../pane/vehicle-pane';

/**
 * The vehicles of the fleet as cards. On a desktop, the chosen vehicle stands beside them. The component's content
 * stands above the cards.
 */
@Component({
  selector: 'app-vtsgrid',
  imports: [IonRefresher, IonRefresherContent, Late, NoneFound, VehicleList, VehiclePane],
  templateUrl: './vtsgrid.component.html',
  styleUrl: './vtsgrid.component.scss',
  host: { '[class.on-desktop]': '!phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VtsgridComponent {
  protected readonly fleet = inject(FleetStore);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly platform = inject(AppPlatform);
  private readonly session = inject(Session);
  protected readonly phone = this.platform.phone;

  /** The status to show; `ALL_VEHICLES` and `HANDED_OVER` of `services/fleet-selection.ts` are possible, too. */
  readonly filterValue = input.required<string>();
  readonly searchTerm = input('');
  readonly sort = model<FleetSort>();
  readonly temperatureView = input(false);
  /** See `NoneFound`. */
  readonly searchAll = output<string>();

  private readonly list = viewChild(VehicleList);
  private readonly pane = viewChild<VehiclePane>('pane');
  /** Whether the user has scrolled down in the list. */
  readonly away = computed(() => !!this.list()?.away());

  readonly found = foundVehicles({ status: this.filterValue, search: this.searchTerm, sort: this.sort });
  /** The chosen vehicle with its live data. */
  protected readonly vehicle = computed(() => this.fleet.vehicle(this.session.vehicle()?.vin ?? ''));

  constructor() {
    void inject(UpdatePrompt).appUpdate();
    void inject(PushRegistration).pushNotificationConfig();
    // shows the first vehicle until the user has chosen one; after that, live data never changes the choice
    effect(() => {
      const [first] = this.found.all();
      if (!this.phone && !this.vehicle() && first) untracked(() => this.begin(first));
    });
  }

  /** Chooses the first vehicle. A screen that was open for another one, which is gone, must not go on with this one. */
  private begin(first: LiveVehicleRecord) {
    const wasOpen = this.pane()?.closeScreen();
    if (wasOpen && this.session.vehicle()) void this.common.presentToast('This vehicle was deleted');
    this.session.choose(first);
  }

  protected doRefresh({ target }: RefresherCustomEvent) {
    this.fleet.refresh();
    void target.complete();
  }

  /** Opens the vehicle that a search has found, if it is the only one. */
  chooseFound() {
    const [first, ...others] = this.found.listed();
    if (!this.phone && first && !others.length) void this.showModal(first);
  }

  protected async showModal(vehicle: LiveVehicleRecord) {
    this.session.choose(vehicle);
    if (!this.phone) return;
    await this.dialogs.open(() => import('../actions/card-option-modal.page'), { cardData: vehicle }, 'tray');
    if (this.platform.ios) this.sort.set(undefined);
  }
}
