/*
 * Keeps the list of vehicles in step with the status named in the page's address. Each finished
 * navigation to this page runs `enter`, which either applies that status and clears the search, or
 * leaves the list as the user had it. The selection itself lives in `FleetSelection`, which the
 * status bar's choices change too. The page also opens the form for a new vehicle and refreshes
 * the fleet afterwards.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter } from 'rxjs';
import { app } from '../../environments/environment';
import { FilterPane } from '../components/grid-filter/filter-pane';
import { Icon } from '../components/icon/icon';
import { ToolButton } from '../components/icon/tool-button';
import { PageFrame } from '../components/page-frame/page-frame';
import { StatusBar, type StatusCountEntry } from '../components/status-bar/status-bar';
import { ListTools } from '../components/vehicle-list/list-tools';
import type { FleetSort } from '../domain/fleet-list';
import { isWorkforce } from '../domain/product-mode';
import { addressParam } from '../services/address-param';
import { CommonService } from '../services/common.service';
import { Dialogs } from '../services/dialogs';
import { ALL_VEHICLES, FleetSelection } from '../services/fleet-selection';
import { FleetStore } from '../services/fleet-store';
import { AppPlatform } from '../services/platform/platform';
import { Screens } from '../services/screens';
import { Session } from '../services/session';
import { TextPipe } from '../services/texts';
import { SubscriptionReminder } from './subscription/reminder';
import { VtsgridComponent } from './vtsgrid/vtsgrid.component';

/**
 * Compared as a prefix, including the last slash, so an address needs a further part after
 * "gridview/" to match.
 */
const HERE = '/tabs/gridview/';

/** The whole fleet as a list, with a search, filters and an order. */
@Component({
  selector: 'app-gridview-tab',
  imports: [
    FilterPane,
    Icon,
    ListTools,
    NgTemplateOutlet,
    PageFrame,
    StatusBar,
    TextPipe,
    ToolButton,
    VtsgridComponent,
  ],
  templateUrl: './gridview-tab.page.html',
  styleUrl: './gridview-tab.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GridviewTabPage {
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly fleet = inject(FleetStore);
  private readonly reminder = inject(SubscriptionReminder);
  private readonly router = inject(Router);
  private readonly session = inject(Session);
  protected readonly selection = inject(FleetSelection);
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly workforce = isWorkforce(app.entryPoint);
  /** The form that adds a vehicle. Undefined if this user has none. */
  protected readonly form = inject(Screens).get('fleet-form');
  private readonly type = addressParam('type');
  /**
   * The status at the last visit, by which `enter` tells a new address from a mere return.
   */
  private entered = '';

  /**
   * Becomes empty again whenever `selection.look` changes, but can still be written in between, as
   * `enter` does.
   */
  protected readonly search = linkedSignal({ source: this.selection.look, computation: () => '' });
  protected readonly sort = signal<FleetSort | undefined>(undefined);
  protected readonly temperature = signal(false);

  constructor() {
    // The constructor runs once for each instance, while the page can be entered repeatedly, so
    // the router's events start each visit. `takeUntilDestroyed` without an argument needs an
    // injection context, which is why this stands in the constructor.
    this.router.events
      .pipe(
        filter(event => event instanceof NavigationEnd && event.urlAfterRedirects.startsWith(HERE)),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.enter());
  }

  /**
   * Shows the status that the page's address names. If the user comes back from a vehicle's own page, the list stays as
   * it was.
   */
  private enter() {
    const type = this.type();
    // The router has a current navigation only while one is running, so this must be read right in
    // the event's handler. On the very first navigation there is no previous one, and the text is
    // empty.
    const from = this.router.currentNavigation()?.previousNavigation?.finalUrl?.toString() ?? '';
    // Coming back from "/detail-view" to the same status skips this block, so search and selection
    // stay. Coming from another address under "/tabs/" applies the status again, and a changed
    // status applies wherever the user came from.
    if (type !== this.entered || from.startsWith('/tabs/')) {
      this.selection.choose(type);
      this.search.set('');
      // the pane shows a vehicle of the list: if the chosen one is not in it, another one is chosen
      const { vin } = this.session.vehicle() ?? {};
      // With all vehicles shown there is no need to look through the list. For another status with
      // no vehicle chosen, `vin` is undefined and matches no listed VIN.
      const listed = type === ALL_VEHICLES || this.selection.of(type).some(vehicle => vehicle.vin === vin);
      if (!this.phone && !listed) this.session.choose(null);
    }
    // Must come after the comparison above, which needs the status of the visit before.
    this.entered = type;
    this.fleet.catchUp();
    void this.reminder.remind();
  }

  /**
   * A status with a count of 0 only brings up a message; the selection stays as it was.
   */
  protected changeGridView({ type, count }: StatusCountEntry) {
    if (!count) return void this.common.presentToast("You didn't have any vehicle to show");
    this.selection.choose(type);
  }

  /**
   * Call this only if `form` exists, because the assertion does not check it. The refresh waits
   * for the dialog's promise, and does not happen if that fails.
   */
  protected async openModalAddAsset() {
    await this.dialogs.open(this.form!.load, {}, 'sheet sheet--wide');
    this.fleet.refresh();
  }
}
