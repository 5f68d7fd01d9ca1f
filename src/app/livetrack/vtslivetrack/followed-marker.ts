import type { OpenMap } from '../../components/map/map-view';
import { moveOn } from '../../components/map/move-on';
import { samePlace, type Position } from '../../domain/place';
import { LAYER } from '../../services/map/map-adapter';
import { canGlide, type Glide, GLIDE_MS, placeAfter } from './glide';

const ID = 'livetrack';

/** The followed vehicle on its map: it glides from one reported place to the next and leaves its way behind it. */
export class FollowedMarker {
  /** Where it stands; null until a place is known. */
  private at: Position | null = null;
  /** It stands where a report has put it, so that the way to the next one is its way. */
  private reported = false;
  private glide: (Glide & { since: number }) | null = null;
  private turn = 0;

  constructor(
    private readonly open: OpenMap,
    private icon: string,
  ) {
    open.service.clearLayers(open.map, [LAYER.points, LAYER.shapes]);
  }

  /** Shows where it was last known to be. That may be long ago, so no way leads on from there. */
  put(at: Position) {
    const { service, map } = this.open;
    this.at = at;
    service.addMarker(map, at, ID, this.icon);
    service.setCenter(map, at);
    if (service.engine === 'tiles') service.fitBounds(map, LAYER.points);
  }

  /** Sends it on to a newer place. Where nobody looks, it is there at once. */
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

  /** Stands at once where it has been, and its way leads on from there. */
  jump(to: Position) {
    this.end();
    this.reported = true;
    this.draw(to);
  }

  /** Takes another picture. */
  show(icon: string) {
    this.icon = icon;
    if (this.at) this.draw(this.at);
  }

  /** Comes out from under a panel that has grown. */
  uncover() {
    if (this.at) this.open.service.reveal(this.open.map, this.at);
  }

  /** It stays where it is. */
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
