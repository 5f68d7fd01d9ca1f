import { computed, effect, inject, Injectable, linkedSignal, signal, untracked } from '@angular/core';
import { app } from '../../../environments/environment';
import type { OpenMap } from '../../components/map/map-view';
import { moveOn } from '../../components/map/move-on';
import { narrowHost } from '../../components/map/narrow';
import { player } from '../../domain/marker/track-pictures';
import type { Position } from '../../domain/place';
import { isWorkforce } from '../../domain/product-mode';
import { placesOf } from '../../domain/track';
import { LAYER } from '../../services/map/map-adapter';
import { stored } from '../../services/stored';
import { task } from '../../services/tasks';
import { lastingEffect } from '../../services/while-shown';
import { LEG_COLORS } from './legs';
import { LoadedTrack } from './loaded-track';
import { Playback } from './playback';
import { TrackOptions } from './track-options';
import { WorkZones } from './work-zones';

const PLAYER = 'playback';
/** A shorter movement of mouse or finger is a click, which doesn't move the map. */
const CLICK_PX = 8;

/** Draws everything on the screen's map. No other code draws there. */
@Injectable()
export class Drawing {
  private readonly loaded = inject(LoadedTrack);
  private readonly options = inject(TrackOptions);
  private readonly playback = inject(Playback);
  private readonly zones = inject(WorkZones).outlines;
  private readonly linkColor = stored('color');

  readonly map = signal<OpenMap | null>(null);
  /** Changes when the user turns the phone. */
  readonly narrow = narrowHost();

  private readonly route = computed(() => {
    const color = LEG_COLORS.find(color => this.loaded.shared() && color === this.linkColor());
    return { places: this.loaded.places(), color: color ?? 'black' };
  });
  /** The number of the current playback, or 0 if it was stopped. */
  private readonly run = computed(() => (this.playback.stage() === 'ready' ? 0 : this.playback.run()));
  private readonly ended = computed(() => this.playback.stage() === 'ended');
  /**
   * Whether the map only shows the playback. It does from its start until the user changes an option, such as the
   * markers.
   */
  private readonly bare = linkedSignal<{ run: number }, boolean>({
    source: () => {
      this.options.markers();
      this.options.legs();
      return { run: this.run() };
    },
    computation: ({ run }, before) => run > 0 && run !== before?.source.run,
  });
  /** How many points of the playback are on the map, and where its marker is. */
  private drawn = { count: 0, at: null as Position | null };
  private pressed = { x: 0, y: 0 };
  /** Whether the user has moved the map since it showed everything. */
  private moved = false;

  constructor() {
    const { legs, markers, shown } = this.options;
    this.when(open => this.draw(open), this.run, this.bare, this.route, this.zones, legs, markers);
    this.when(open => this.follow(open), this.playback.played);
    // not at a pause: the user may have zoomed in to look closer
    this.when(open => this.fit(open), this.loaded.places, this.zones, shown, legs, this.run, this.ended);
    // when the phone was turned, fit everything into the view again, after the panels have moved
    lastingEffect(onCleanup => {
      const open = this.map();
      this.narrow();
      let over = false;
      onCleanup(() => (over = true));
      if (!open) return;
      void task().then(() => {
        if (!over) this.fit(open);
      });
    });
  }

  /** Notes what the user does on the map. Its buttons zoom. */
  touch({ type, target, clientX: x, clientY: y }: MouseEvent) {
    if (type === 'pointerdown') this.pressed = { x, y };
    else if (type === 'wheel' || (target as Element).closest('button')) this.moved = true;
    else if (Math.hypot(x - this.pressed.x, y - this.pressed.y) > CLICK_PX) this.moved = true;
  }

  /** Fits everything into the view beside a panel that opens. Whoever has moved the map keeps their own view. */
  makeRoom() {
    const open = this.map();
    if (open && !this.moved) this.fit(open);
  }

  /** Calls `act` with the map whenever one of the given signals has changed. */
  private when(act: (open: OpenMap) => void, ...changed: (() => unknown)[]) {
    effect(() => {
      const open = this.map();
      for (const read of changed) read();
      if (open) untracked(() => act(open));
    });
  }

  private draw(open: OpenMap) {
    const { service, map } = open;
    service.clearLayers(map, [LAYER.points, LAYER.shapes]);
    const { places, color } = this.route();
    if (places.length && !this.bare()) {
      for (const outline of this.zones()) service.createLine_stop(map, outline, 'green');
      service.createLine_stop(map, places, color);
      for (const leg of this.options.legs()) service.createLine_stop(map, leg.places, leg.color);
      service.addTrackMarkers(map, this.options.markers());
    }
    this.drawn = { count: 0, at: null };
    this.follow(open);
  }

  /** Moves the playback's marker to its current point, and draws the way there. */
  private follow(open: OpenMap) {
    const { count } = this.playback.played();
    const { at: from } = this.drawn;
    const way = placesOf(this.loaded.track()?.points.slice(this.drawn.count, count) ?? []);
    const at = way.at(-1) ?? from;
    this.drawn = { count, at };
    if (!at || !way.length) return;
    const icon = player(isWorkforce(app.entryPoint));
    if (!from) open.service.addMarker(open.map, way[0], PLAYER, icon);
    moveOn(open, PLAYER, at, icon, from ? [from, ...way] : way);
  }

  private fit({ service, map }: OpenMap) {
    this.moved = false;
    const played = placesOf(this.loaded.track()?.points.slice(0, this.playback.played().count) ?? []);
    const shown = this.bare() ? played : [...this.loaded.places(), ...this.zones().flat()];
    if (shown.length) service.fitBounds(map, shown);
  }
}
