/** As much of the Google Maps platform as our map service uses: what it draws can be read back, seen and clicked. */
type Place = { lat: number; lng: number };
type Listener = (event?: unknown) => void;

/**
 * Keeps listeners by event name. Nothing fires by itself, except that a click on a drawn picture
 * fires 'click'; tests call `fire` for the rest.
 */
class Thing {
  private readonly listeners: Record<string, Listener[]> = {};
  addListener(name: string, listener: Listener) {
    (this.listeners[name] ??= []).push(listener);
    // Builds a new array instead of changing the old one, so a listener may remove itself while
    // `fire` is looping. A listener added twice under one name is removed twice over.
    return { remove: () => (this.listeners[name] = this.listeners[name].filter(each => each !== listener)) };
  }
  fire(name: string, event?: unknown) {
    this.listeners[name]?.forEach(listener => listener(event));
  }
}

class LatLng {
  constructor(private readonly at: Place) {}
  toJSON = () => this.at;
}

class LatLngBounds {
  readonly places: Place[] = [];
  extend(at: Place | LatLng) {
    this.places.push(at instanceof LatLng ? at.toJSON() : at);
  }
  /**
   * The mean of the places: latitudes 24 and 26 give 25. It needs at least one place, since 0 / 0
   * is NaN.
   */
  getCenter() {
    const middle = (read: (at: Place) => number) =>
      this.places.reduce((sum, at) => sum + read(at), 0) / this.places.length;
    return new LatLng({ lat: middle(at => at.lat), lng: middle(at => at.lng) });
  }
}

/** A marker, a line or a circle: it is on the map that it was last given. */
export class Drawn extends Thing {
  map: FakeMap | null = null;
  private readonly picture = document.createElement('img');
  constructor(readonly options: Record<string, unknown> = {}) {
    super();
    this.picture.style.cssText = 'position: absolute; inset: 50%';
    // The picture sits at the middle of the map's element whatever the marker's position, so a
    // test has to find it by its image and not by where it is.
    this.picture.onclick = () => this.fire('click');
    this.setMap((options['map'] as FakeMap) ?? null);
  }
  /**
   * Leaves the old map before joining the new one, so an object is in the `drawn` set of one map
   * at most. Null takes it off the map.
   */
  setMap(map: FakeMap | null) {
    this.map?.drawn.delete(this);
    map?.drawn.add(this);
    this.map = map;
    this.show();
  }
  private show() {
    const icon = this.options['icon'] as string | { url: string } | undefined;
    // Lines and circles without an icon get no picture: they can be read from `drawn`, but clicked
    // only through `fire`.
    if (!this.map || !icon) return this.picture.remove();
    this.picture.src = typeof icon === 'string' ? icon : icon.url;
    this.map.element.append(this.picture);
  }
  /**
   * Makes a setter that writes into the same `options` object the caller passed in, then refreshes
   * the picture. It must stay above the fields below, which call it while the instance is being
   * initialised.
   */
  private set = (name: string) => (value: unknown) => {
    this.options[name] = value;
    this.show();
  };
  setPosition = this.set('position');
  setIcon = this.set('icon');
  setZIndex = this.set('zIndex');
  setRadius = this.set('radius');
  setPath = this.set('path');
  getPosition = () => new LatLng(this.options['position'] as Place);
  getCenter = () => new LatLng(this.options['center'] as Place);
  getRadius = () => this.options['radius'];
  getTitle = () => this.options['title'];
  getIcon = () => this.options['icon'];
  getVisible = () => true;
}

class Point {
  constructor(
    readonly x: number,
    readonly y: number,
  ) {}
}

/**
 * Records what is asked of the map: centre and zoom are written back into `options`, and `drawn`
 * holds what is on it now.
 */
export class FakeMap extends Thing {
  readonly drawn = new Set<Drawn>();
  fitted: Place[] | null = null;
  constructor(
    readonly element: HTMLElement,
    readonly options: { zoom: number; center: Place; [name: string]: unknown },
  ) {
    super();
    element.style.position = 'relative'; // whatever the page's style sheet says
  }
  setCenter = (at: Place) => void (this.options.center = at);
  /**
   * Keeps the places themselves for a test to compare; centre and zoom stay as they were.
   */
  fitBounds = ({ places }: LatLngBounds) => void (this.fitted = places);
  panBy = () => undefined;
  setMapTypeId = () => undefined;
  getZoom = () => this.options.zoom;
  setZoom = (zoom: number) => void (this.options.zoom = zoom);
  /** What the view shows, once there is one. */
  bounds?: Record<'north' | 'east' | 'south' | 'west', number>;
  /**
   * Undefined until a test sets `bounds`, like a map that has no view yet.
   */
  getBounds = () => this.bounds && { toJSON: () => this.bounds };
  getDiv = () => this.element;
  getProjection = () => ({});
}

/** Opened windows, newest last. */
export const windows: { content: HTMLElement; anchor?: Drawn }[] = [];
class InfoWindow extends Thing {
  private content?: HTMLElement;
  constructor(options: { content?: HTMLElement } = {}) {
    super();
    this.content = options.content;
  }
  setContent = (content: HTMLElement) => void (this.content = content);
  /**
   * Content must have been given by now, in the constructor or by `setContent`. Opening again adds
   * another entry to `windows`, while the element is only moved.
   */
  open({ map, anchor }: { map: FakeMap; anchor?: Drawn }) {
    windows.push({ content: this.content!, anchor });
    map.element.append(this.content!);
  }
  close = () => undefined;
}

/** The clusterer copies what it finds on the prototype. */
interface Overlay {
  on: FakeMap;
  onAdd(): void;
}
function OverlayView() {}
// Assigned properties are enumerable, unlike the methods of a class, so a for-in loop over the
// prototype finds them.
Object.assign(OverlayView.prototype, {
  // Calls `onAdd` at once, within `setMap`. The prototype here has none, so whoever extends it
  // must supply one.
  setMap(this: Overlay, map: FakeMap) {
    this.on = map;
    this.onAdd();
  },
  getMap(this: Overlay) {
    return this.on;
  },
  getProjection: () => ({}),
});

/** Stands in the platform's place. */
export function fakeGoogleMaps() {
  // Emptied in place, because importers hold this very array.
  windows.length = 0;
  const maps = {
    Map: FakeMap,
    Marker: Drawn,
    Polyline: Drawn,
    Circle: Drawn,
    InfoWindow,
    LatLng,
    LatLngBounds,
    Point,
    OverlayView,
  };
  const event = { trigger: () => undefined, removeListener: () => undefined, clearInstanceListeners: () => undefined };
  // Sets the global `google`, so call this before the code under test reads it.
  Object.assign(globalThis, { google: { maps: { ...maps, event } } });
}
