import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, signal, viewChild } from '@angular/core';
import { RouterLink } from '@angular/router';
import { app } from '../../../environments/environment';
import { DayAlerts } from '../../components/day-alerts/day-alerts';
import { DaySummary, hasDaySummary } from '../../components/day-summary/day-summary';
import { Gauges } from '../../components/generator/gauges';
import { GeneratorAlarmComponent } from '../../components/generator/generator-alarm.component';
import { GeneratorBus, GeneratorGroups } from '../../components/generator/generator-tables';
import { Icon } from '../../components/icon/icon';
import { MapPanel } from '../../components/map/map-panel';
import { narrowHost } from '../../components/map/narrow';
import { NoVehicle } from '../../components/no-vehicle/no-vehicle';
import { PageFrame } from '../../components/page-frame/page-frame';
import { VehicleMap } from '../../components/vehicle-map/vehicle-map';
import { GENERATOR, generatorTables } from '../../domain/generator';
import { isEmployee } from '../../domain/live-record';
import { isEquipment } from '../../domain/product-mode';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { Screens } from '../../services/screens';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { MaintenanceCard } from './maintenance-card';
import { VehicleFacts } from './vehicle-facts';

/** In a narrower window, or with a large zoom, the cards don't fit side by side. */
const NARROW_PX = 640;

/** Everything that is known about the chosen vehicle, with live data. */
@Component({
  selector: 'app-detail-view',
  imports: [
    MapPanel,
    DayAlerts,
    DaySummary,
    Gauges,
    GeneratorAlarmComponent,
    GeneratorBus,
    GeneratorGroups,
    MaintenanceCard,
    NoVehicle,
    PageFrame,
    VehicleFacts,
    VehicleMap,
    Icon,
    RouterLink,
    DigitsPipe,
    TextPipe,
  ],
  templateUrl: './detail-view.page.html',
  styleUrl: './detail-view.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DetailViewPage {
  private readonly screens = inject(Screens);
  private readonly session = inject(Session);
  protected readonly common = inject(CommonService);
  private readonly frame = viewChild(PageFrame);
  private readonly alertCard = viewChild(DayAlerts, { read: ElementRef });
  protected readonly alerts = signal(0);
  private readonly phone = inject(AppPlatform).phone;
  private readonly narrow = narrowHost(NARROW_PX);
  /** Whether the cards lie over the map. Otherwise they stand below it. */
  protected readonly desktop = computed(() => !this.phone && !this.narrow());

  protected readonly vehicle = inject(FleetStore).chosen;
  protected readonly people = computed(() => isEmployee(this.vehicle()!));
  protected readonly generator = computed(() => isEquipment(app.entryPoint) && this.vehicle()!.icon === GENERATOR);
  protected readonly tables = computed(() => generatorTables(this.vehicle()!));
  protected readonly summary = computed(
    () => !isEquipment(app.entryPoint) && hasDaySummary(this.vehicle()!, this.session.cardMenu()),
  );

  /** Scrolls to the card with the alerts. It may be in view already, so it also lights up for a moment. */
  protected bellRouter() {
    const card: HTMLElement | undefined = this.alertCard()?.nativeElement;
    card?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
    card?.animate({ outline: ['2px solid #101a24', '2px solid transparent'] }, { duration: 1500, easing: 'ease-in' });
  }

  /** Goes back, unless the user has left this page while the device's answer was on its way. */
  protected getBack() {
    if (this.screens.here().startsWith('/detail-view')) void this.frame()?.leave();
  }
}
