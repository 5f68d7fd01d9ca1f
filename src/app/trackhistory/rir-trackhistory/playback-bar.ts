/*
 * Shows what the playback is doing and lets the user control it. The readout derives from the
 * signals of `Playback`, so it follows every step without a timer of its own. Whether the speed
 * slider is open is the one state kept here.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { app } from '../../../environments/environment';
import { Cover } from '../../components/cover/cover';
import { Icon } from '../../components/icon/icon';
import { Chip } from '../../components/mark/mark';
import { isCashMachines } from '../../domain/product-mode';
import { localStamp } from '../../domain/time';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { LoadedTrack } from './loaded-track';
import { FASTEST, Playback } from './playback';

/** The buttons of the playback, with the vehicle's speed, time and distance. */
@Component({
  selector: 'app-playback-bar',
  imports: [Chip, Cover, DigitsPipe, Icon, TextPipe],
  templateUrl: './playback-bar.html',
  styleUrl: './playback-bar.scss',
  host: { class: 'card card--float', '[class.on-phone]': 'phone', '(document:pointerdown)': 'press($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaybackBar {
  protected readonly loaded = inject(LoadedTrack);
  protected readonly playback = inject(Playback);
  protected readonly phone = inject(AppPlatform).phone;

  protected readonly fastest = FASTEST;
  protected readonly showHideRangeArrow = signal(false);
  protected readonly plays = computed(() => this.playback.stage() === 'playing');
  /** The speed, as a multiple of the slowest one. */
  protected readonly speed = computed(() => Math.floor(1000 / this.playback.pace()));
  protected readonly now = computed(() => {
    const point = this.playback.point();
    // Nothing has been played before the first play or after a stop, so there is no readout.
    if (!point) return null;
    // A point without a status counts as running. The distance is kept in metres and shown in
    // kilometres, so 750 becomes 0.750.
    return {
      status: point.status || 'Running',
      time: localStamp(point.time),
      speed: point.speed,
      // cash machines don't move
      odometer: isCashMachines(app.entryPoint) ? '' : (this.playback.played().metres / 1000).toFixed(3),
    };
  });

  /** A press anywhere else closes the slider. */
  protected press({ target }: Event) {
    // The listener is on the whole document, so a press inside `.speed` has to be left out, or
    // using the slider would close it.
    if (!(target as Element).closest('app-playback-bar .speed')) this.showHideRangeArrow.set(false);
  }
}
