import { computed, inject, Injectable, signal } from '@angular/core';
import { legsOf } from './legs';
import { LoadedTrack } from './loaded-track';
import { type MarkKind, marksOf, type ShownKinds } from './marks';

export const TIME_UNITS = ['Minutes', 'Hours'] as const;

/** The user's choices for the map: which points are marked, and at which stops the track is split into legs. */
@Injectable()
export class TrackOptions {
  private readonly loaded = inject(LoadedTrack);
  private readonly kinds = signal<ShownKinds>({
    stop: true,
    idle: true,
    outofzone: true,
    overSpeed: false,
    towed: false,
    running: false,
    working: false,
  });
  readonly shown = this.kinds.asReadonly();

  /** A stop of at least this length splits the track. 0 splits nothing. */
  readonly size = signal(0);
  readonly unit = signal<(typeof TIME_UNITS)[number]>('Minutes');
  private readonly minutes = computed(() => (this.shown().stop ? this.size() * (this.unit() === 'Hours' ? 60 : 1) : 0));

  readonly markers = computed(() => marksOf(this.loaded.track()?.points ?? [], this.shown()));
  readonly legs = computed(() => {
    const track = this.loaded.track();
    return track ? legsOf(track.points, track.to, this.minutes()) : [];
  });
  readonly cards = computed(() => this.legs().flatMap(({ card }) => card ?? []));
  /** Why there are no cards of legs. */
  readonly noCards = computed(() => {
    if (!(this.size() > 0)) return 'Enter how long a stop has to be: the track is cut there.';
    if (!this.shown().stop) return 'Switch the markers of stops on to see the legs.';
    if (this.loaded.track()?.points.some(({ status }) => status === 'Towed')) return 'A track with a tow has no legs.';
    return this.legs().length
      ? 'The stretches between these stops are very short.'
      : 'No stop between two drives is that long.';
  });

  track(kind: MarkKind) {
    this.kinds.update(shown => ({ ...shown, [kind]: !shown[kind] }));
  }
}
