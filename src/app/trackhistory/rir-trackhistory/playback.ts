import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { lastingEffect } from '../../services/while-shown';
import { LoadedTrack, type TimedPoint } from './loaded-track';

/** The speeds of the playback: the slider's last position for each, and the milliseconds between two steps. */
const PACES = [
  [125, 1000],
  [250, 500],
  [500, 125],
  [1000, 65],
];
export const FASTEST = 1000;

export const paceAt = (position: number) => PACES.find(([last]) => position <= last)![1];

export interface Played {
  /** How many points have been played. */
  count: number;
  metres: number;
}
const NOTHING: Played = { count: 0, metres: 0 };

/**
 * Plays up to the next point at which the vehicle moves. Points at which it stands, or has no position, are skipped,
 * but their distance counts.
 */
export function step(points: readonly TimedPoint[], { count, metres }: Played): Played {
  for (let moved = false; !moved && count < points.length; count++) {
    const point = points[count];
    metres += point.metres;
    moved = count > 0 && !!point.place && point.speed !== 0;
  }
  return { count, metres };
}

/** Plays the loaded track. `Drawing` reads its state and draws it. */
@Injectable()
export class Playback {
  private readonly track = inject(LoadedTrack).track;
  private readonly points = computed(() => this.track()?.points ?? []);

  readonly range = signal(62);
  readonly pace = computed(() => paceAt(this.range()));
  readonly stage = linkedSignal<unknown, 'ready' | 'playing' | 'paused' | 'ended'>({
    source: this.track,
    computation: () => 'ready',
  });
  private readonly state = linkedSignal<unknown, Played>({ source: this.track, computation: () => NOTHING });
  readonly played = this.state.asReadonly();
  /** Grows whenever the track is played from the start. */
  readonly run = signal(0);
  /** The point that was played last; undefined before the first play. */
  readonly point = computed((): TimedPoint | undefined => this.points()[this.played().count - 1]);

  constructor() {
    lastingEffect(onCleanup => {
      if (this.stage() !== 'playing') return;
      const timer = setInterval(() => this.advance(), this.pace());
      onCleanup(() => clearInterval(timer));
    });
  }

  play() {
    if (!this.points().length) return;
    if (this.stage() !== 'paused') {
      this.state.set(NOTHING);
      this.run.update(run => run + 1);
    }
    this.stage.set('playing');
    this.advance();
  }

  pause() {
    if (this.stage() === 'playing') this.stage.set('paused');
  }

  stop() {
    this.stage.set('ready');
    this.state.set(NOTHING);
  }

  /** Changes the speed. The next step follows at once, so that the user sees the difference. */
  setRange(position: number) {
    const before = this.pace();
    this.range.set(position);
    if (this.stage() === 'playing' && this.pace() !== before) this.advance();
  }

  private advance() {
    this.state.update(played => step(this.points(), played));
    if (this.played().count === this.points().length) this.stage.set('ended');
  }
}
