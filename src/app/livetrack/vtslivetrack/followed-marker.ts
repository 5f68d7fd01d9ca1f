import type { OpenMap } from '../../components/map/map-view';
import { moveOn } from '../../components/map/move-on';
import { samePlace, type Position } from '../../domain/place';
import { LAYER } from '../../services/map/map-adapter';
import { canGlide, type Glide, GLIDE_MS, placeAfter } from './glide';

const ID = 'livetrack';

/**
 * The marker of the followed vehicle. It moves steadily from one reported place to the next, and draws the way behind
 * it.
 */
export class FollowedMarker {
  /** Where the marker is; null until a place is known. */
  private at: Position | null = null;
  /** Whether a report has put the marker where it is. Only then a line is drawn to the next place. */
  private reported = false;
  private glide: (Glide & { since: number }) | null = null;
  private turn = 0;

  constructor(
    private readonly open: OpenMap,
    private icon: string,
  ) {
    open.service.clearLayers(open.map, [LAYER.points, LAYER.shapes]);
  }

  /** Shows the last known place. It may be hours old, so no line is drawn from there to the next one. */
  put(at: Position) {
    const { service, map } = this.open;
    this.at = at;
    service.addMarker(map, at, ID, this.icon);
    service.setCenter(map, at);
    if (service.engine === 'tiles') service.fitBounds(map, LAYER.points);
  }

  /** Moves the marker to a newer place: at once if the page is not in view. */
  send(to: Position, seen = true) {
    this.move();
    if (!this.at) this.put(to);
    const from = this.at!;
    if (this.glide && seen && samePlace(this.glide.to, to)) return;
    if (this.reported && canGlide(from, to)) {
      this.glide = { from, to, duration: seen ? GLIDE_MS : 0, since: performance.now() };
      this.move();
    } else this.jump(to);
  }

  /** Puts the marker there at once. A line is drawn from there to the next place. */
  jump(to: Position) {
    this.end();
    this.reported = true;
    this.draw(to);
  }

  /** Changes the marker's picture. */
  show(icon: string) {
    this.icon = icon;
    if (this.at) this.draw(this.at);
  }

  /** Moves the map if a panel that has grown covers the marker. */
  uncover() {
    if (this.at) this.open.service.reveal(this.open.map, this.at);
  }

  /** Stops a movement where the marker is now. */
  end() {
    cancelAnimationFrame(this.turn);
    this.glide = null;
  }

  private readonly move = () => {
    if (!this.glide) return;
    const { from, to, since } = this.glide;
    cancelAnimationFrame(this.turn);
    const at = placeAfter(this.glide, performance.now() - since);
    this.draw(at, [from, at]);
    if (at === to) this.glide = null;
    else this.turn = requestAnimationFrame(this.move);
  };

  private draw(at: Position, way: readonly Position[] = []) {
    this.at = at;
    moveOn(this.open, ID, at, this.icon, way);
  }
}
