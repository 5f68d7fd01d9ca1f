/*
 * Shows the links between vehicles and zones in a register, and draws the zones of the picked rows
 * on a map. `read` loads the catalogue of zones first, then the links, and joins both with the
 * vehicles' names. The register calls back into this class through the `links` object to read,
 * add, edit or delete. Adding and editing share one form, which `open` loads on demand and tells
 * apart by its mode.
 */
import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { app, storageVariable } from '../../../environments/environment';
import { freshGroups } from '../../components/group-tree/fresh-groups';
import { ZoneMap } from '../../components/zones/zone-map';
import { State } from '../../components/mark/state';
import { Plate } from '../../components/plate/plate';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { isWorkforce } from '../../domain/product-mode';
import { zonesOf } from '../../domain/zones';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { AppPlatform } from '../../services/platform/platform';
import { ZonesApi } from '../../services/zones/zones-api';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import type { ZoneLinkMode } from '../geofence-association-model/entries';
import { withZonesAndPlates, type ZoneLink } from '../links';
import { ZoneAlertsApi } from '../zone-alerts-api';

/** All links between vehicles and zones, with their alerts. A map shows the zones of the chosen links. */
@Component({
  selector: 'app-geofence-association',
  imports: [GridCell, Plate, RegisterView, State, ZoneMap],
  template: `
    <app-register [of]="links">
      @if (!people) {
        <ng-template gridCell="plateNo" let-link><app-plate size="s" [name]="nameOf(link)" /></ng-template>
      }
      @for (flag of ['status', 'onEnter', 'onLeave']; track flag) {
        <ng-template [gridCell]="flag" let-link>
          @if (link[flag]) {
            <app-state [word]="link[flag]" />
          } @else {
            <span class="is-blank">----</span>
          }
        </ng-template>
      }
    </app-register>
    @if (!phone || zones().length) {
      <app-zone-map class="card" [zones]="zones()" />
    }
  `,
  styleUrl: './geofence-association.component.scss',
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GeofenceAssociationComponent {
  private readonly api = inject(ZoneAlertsApi);
  private readonly zonesApi = inject(ZonesApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  protected readonly phone = inject(AppPlatform).phone;
  /**
   * Has to be declared above `links`, which reads it while it is being built.
   */
  protected readonly people = isWorkforce(app.entryPoint);

  /**
   * `read` joins its rows with this stream, so a new list of vehicles renames the rows without
   * another request for the links. It also keeps the result of `read` open instead of ending after
   * one value.
   */
  private readonly vehicles = toObservable(computed(() => storageVariable.groupAndVin));
  private readonly list = viewChild<RegisterView<ZoneLink>>(RegisterView);
  /**
   * Links without a zone add nothing to the map. The set compares by reference, so two links to
   * one zone draw it once only if they hold the same object.
   */
  protected readonly zones = computed(() => {
    const chosen = this.list()?.picked() ?? [];
    return [...new Set(chosen.flatMap(({ zone }) => zone ?? []))];
  });

  protected readonly links: Register<ZoneLink> = {
    title: 'Geo-association',
    read: () => this.read(),
    // A vehicle can be in several zones and a zone can have several vehicles, so only both ids
    // together name a row, as in '12-geoFence#V1'. The form finds saved links by the same pair.
    id: ({ id, vin }) => `${id}#${vin}`,
    select: 'many',
    namedBy: ['plateNo', 'zone'],
    cards: ['plateNo', 'zone', 'status', 'onEnter', 'onLeave'],
    columns: [
      {
        head: this.people ? 'Employee name' : 'Plate No',
        field: 'plateNo',
        // `nameOf` is a field that is set after this one, so it may only be called later, from
        // within a function.
        value: link => this.nameOf(link),
      },
      { head: 'Zone Name', field: 'zone', value: ({ zone }) => zone?.name },
      { head: 'Status', field: 'status', word: true },
      { head: 'On Enter', field: 'onEnter', word: true },
      { head: 'On Leave', field: 'onLeave', word: true },
      { head: 'GeozoneType', field: 'type', word: true },
    ],
    // A single link still goes as a list, because the form takes its first entry as the one to
    // edit.
    form: link => (link ? this.open('edit', [link]) : this.open('add')),
    formForMany: links => this.open('multi', links),
    remove: {
      send: links =>
        this.api.remove(links).pipe(
          map(saved => ({
            done: saved,
            tell: saved ? 'Deleted Succesfully' : 'Operation not performed, please try again later',
          })),
        ),
    },
    say: {
      blank: '----',
      pickToEdit: 'Please select the row to edit',
      pickToDelete: 'Please select the row to delete',
    },
  };

  constructor() {
    freshGroups(); // for the form, and the vehicles' names
  }

  /**
   * Opens the form and hands its result back to the register. The keys `mode` and `multiRow` have
   * to match the names of the form's inputs.
   */
  private async open(mode: ZoneLinkMode, multiRow: readonly ZoneLink[] = []) {
    const form = () => import('../geofence-association-model/geofence-association-model.component');
    const saved = await this.dialogs.open(form, { mode, multiRow }, 'sheet sheet--full');
    // Runs whether or not something was saved, and is not awaited, so the register gets its answer
    // at once.
    void this.api.loadGroups();
    return saved;
  }

  /** The vehicle's name or, if the list of vehicles has loaded without it, its id. */
  protected nameOf = ({ plateNo, vin }: ZoneLink) => plateNo ?? (storageVariable.groupAndVin && vin);

  /**
   * Gives null if the catalogue or the links did not load, and an empty list if there is nothing
   * to show.
   */
  private read(): Observable<readonly ZoneLink[] | null> {
    return this.zonesApi.catalogue().pipe(
      switchMap(catalogue => {
        const zones = zonesOf(catalogue);
        // Without zones the links are not requested at all. A null catalogue stays null here,
        // while one that loaded without zones becomes an empty list.
        if (!zones.length) return of(catalogue && []);
        return this.zonesApi.links().pipe(
          tap(rows => {
            // Stands before the join with the vehicles, so a later change of their names does not
            // repeat the message. Null rows show none.
            if (rows?.length === 0) void this.common.presentToast('No associated vehicle to show');
          }),
          switchMap(rows =>
            rows ? this.vehicles.pipe(map(vehicles => withZonesAndPlates(rows, zones, vehicles ?? []))) : of(null),
          ),
        );
      }),
    );
  }
}
