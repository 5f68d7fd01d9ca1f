import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { Cover } from '../../components/cover/cover';
import { Icon } from '../../components/icon/icon';
import { MapPanel } from '../../components/map/map-panel';
import { Plate } from '../../components/plate/plate';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { LegCards } from './leg-cards';
import { LoadedTrack } from './loaded-track';
import { MarkSwitches } from './mark-switches';
import { RouteAlerts } from './route-alerts';
import { RouteFile } from './route-file';
import { TrackOptions } from './track-options';
import { TrackShare } from './track-share';
import { TripReport } from './trip-report';

/**
 * The panels. Those that are `passing` close when another period is chosen. Those that are `own` are missing on shared
 * tracks.
 */
const PANELS = [
  { name: 'legs', title: 'Legs', icon: 'path' },
  { name: 'marks', title: 'Markers', icon: 'map-pin' },
  { name: 'report', title: 'Trip report', icon: 'list', passing: true },
  { name: 'alerts', title: 'Alerts', icon: 'bell', passing: true, own: true },
];
type Panel = (typeof PANELS)[number];

/** The buttons for all that can be done with the track, and the open panel. */
@Component({
  selector: 'app-track-panels',
  imports: [Cover, MapPanel, Icon, LegCards, MarkSwitches, Plate, RouteAlerts, TextPipe, TripReport],
  templateUrl: './track-panels.html',
  styleUrl: './track-panels.scss',
  providers: [RouteFile, TrackShare],
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TrackPanels {
  protected readonly file = inject(RouteFile);
  protected readonly loaded = inject(LoadedTrack);
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly share = inject(TrackShare);
  private readonly cards = inject(TrackOptions).cards;

  protected readonly panels = PANELS.filter(({ own }) => !own || !this.loaded.shared());
  readonly panel = linkedSignal<{ period: unknown; legs: number }, Panel | null>({
    source: () => ({ period: this.loaded.period(), legs: this.cards().length }),
    computation: ({ period, legs }, before) => {
      const open = before?.value;
      if (open && !(open.passing && period !== before.source.period)) return open;
      return legs ? PANELS[0] : null; // opens the legs as soon as there are some, unless another panel is open
    },
  });
}
