/*
 * Runs `GoogleMapService` against a fake of Google Maps that records what is on the map, in the
 * order of drawing. Tests call the service as a page would, then compare the recorded options,
 * fire clicks on recorded markers or read the windows that opened.
 */
import { getLiveTrackIcon } from '../../domain/marker/marker';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { GoogleMapService } from './google-map.service';
import type { ClusterMarkerData } from './map-adapter';
import { type Drawn, fakeGoogleMaps, type FakeMap, windows } from './testing/google-maps';

const RIYADH = { lat: 24.7, lng: 46.7 };
const north = (lat: number) => ({ lat: 24.7 + lat, lng: 46.7 });

/**
 * Builds a vehicle as the clusters take it. `more` overrides fields of the record, and the plate
 * and status outside follow it. The picture is named after `vin`, so an expected icon such as
 * `V1.svg` tells which vehicle was drawn.
 */
function vehicle(vin: string, at = RIYADH, more: Partial<LiveVehicleRecord> = {}): ClusterMarkerData {
  const data = { vin, plateNo: vin, status: 'Running', timeStamp: '', icon: 'CAR', ...more };
  return { ...at, img: `${vin}.svg`, plateNo: data.plateNo, status: data.status, timeStamp: '', data };
}

describe('Google map', () => {
  let service: GoogleMapService;
  let map: google.maps.Map;
  const drawn = () => [...(map as unknown as FakeMap).drawn].map(({ options }) => options);
  const click = (shape: Drawn | undefined) => shape?.fire('click');
  const markers = () => [...(map as unknown as FakeMap).drawn];

  // The fake has to be in place before `loadMap`, which already makes a Google map. The stub for
  // Arabic names keeps the part before `@,@`.
  beforeEach(() => {
    fakeGoogleMaps();
    service = new GoogleMapService({ t: key => key ?? '', splitNameArabic: text => text?.split('@,@')[0] ?? '' });
    map = service.loadMap(document.createElement('div'), RIYADH);
  });

  it('opens each marker’s own window at that marker, its text as text', () => {
    service.addMarkerWithInfoWindow(map, RIYADH, '<b>first</b>', 'a.png');
    service.addMarkerWithInfoWindow(map, north(1), 'second', 'b.png');
    const [first] = markers();
    click(first);
    expect(windows).toHaveLength(1);
    expect(windows[0].anchor).toBe(first);
    // Had the content been parsed as markup, the text would be just `first`.
    expect(windows[0].content.textContent).toBe('<b>first</b>');
  });

  it('moves the marker that was added last, and draws one growing line behind it', () => {
    service.addMarker(map, RIYADH, 'playback', 'a.png');
    service.addMarker(map, north(1), 'other', 'b.png');
    // The id names the first marker, yet the one added last moves: the service does not look at
    // the id. The second call starts again at `north(1)`, so its end takes the place of
    // `north(1.1)`; the third continues from `north(1.2)` and adds a corner.
    service.moveMarker(map, 'playback', 46.7, 26, 'c.png', '', [north(1), north(1.1)]);
    service.moveMarker(map, 'playback', 46.7, 27, 'c.png', '', [north(1), north(1.2)]);
    service.moveMarker(map, 'playback', 46.7, 28, 'c.png', '', [north(1.2), north(1.3)]);
    expect(drawn()).toMatchObject([
      { title: 'playback', position: RIYADH },
      { title: 'other', position: { lat: 28, lng: 46.7 }, icon: 'c.png' },
      { strokeColor: 'black', path: [north(1), north(1.2), north(1.3)] },
    ]);
  });

  it('removes all markers with the given id', () => {
    for (const id of ['stop', 'stop', 'end']) service.addMarker(map, RIYADH, id, '');
    service.removeMarkersById(map, 'stop');
    expect(drawn()).toMatchObject([{ title: 'end' }]);
  });

  it('clears markers and shapes separately, and leaves the vehicles on the map', () => {
    service.updateVehicles(map, [vehicle('V1')]);
    service.addMarker(map, RIYADH, null, '');
    service.createLine(map, [RIYADH, north(1)]);
    service.createCircle(map, RIYADH, 500);
    service.showZones(map, [{ kind: 'line', points: [RIYADH, north(1)] }]);
    // Takes off the one marker of the points layer. The vehicle, the line, the circle and the zone
    // remain, which makes four.
    service.clearLayers(map, [1]);
    expect(drawn()).toHaveLength(4);
    service.clearLayers(map, [2]);
    expect(drawn()).toMatchObject([{ icon: 'V1.svg' }]);
    service.clearClusteringMarkers();
    expect(drawn()).toEqual([]);
  });

  it('groups vehicles that stand close together, and keeps the markers of those it knows', () => {
    // Both stand at the same place, but `alone` keeps V2 out of a group. Without it, the next
    // update joins them under the label 2.
    service.updateVehicles(map, [vehicle('V1'), { ...vehicle('V2'), alone: true }]);
    expect(drawn()).toMatchObject([{ icon: 'V1.svg' }, { icon: 'V2.svg' }]);
    service.updateVehicles(map, [vehicle('V1'), vehicle('V2'), vehicle('V3', north(1))]);
    expect(drawn()).toMatchObject([{ label: { text: '2' } }, { icon: 'V3.svg' }]);
    const [, lone] = markers();
    service.updateVehicles(map, [vehicle('V3', north(2))]);
    // The same marker object must still be there, moved and not drawn anew.
    expect(markers()).toContain(lone);
    expect(lone.options['position']).toMatchObject(north(2));
  });

  // One picture goes through both ways of drawing, the clusters and the markers with a window, and
  // must get the same anchor in each.
  it('places the tip of a pin, not its middle, on the position', () => {
    const img = getLiveTrackIcon('red', 'CAR', { label: 'KHB 1207' });
    service.updateVehicles(map, [{ ...vehicle('V1'), img }]);
    service.addMarkerWithInfoWindow(map, north(1), '', img);
    const icon = { url: img, anchor: { x: 38.3, y: 52.7 } };
    expect(drawn()).toMatchObject([{ icon }, { icon }]);
  });

  it('tells about a clicked vehicle, with nothing for what is missing', () => {
    service.updateVehicles(map, [vehicle('V1', RIYADH, { plateNo: 'ABC 123@,@أ ب ج', odometer: 12, speed: 40 })]);
    click(markers()[0]);
    expect(windows[0].content.querySelector('b')?.textContent).toBe('ABC 123');
    // The first line, the plate, is cut off before comparing. The record has no total odometer, so
    // its label stays with nothing after it.
    expect(windows[0].content.textContent?.split('\n').slice(1)).toEqual([
      'Today Odometer:  12',
      'Total Odometer:  ',
      'Status:Running',
      'Transmission Time:  ',
      'Speed:40',
    ]);
  });

  it('moves the view to positions, and ignores the number of a layer', () => {
    service.fitBounds(map, 2);
    expect((map as unknown as FakeMap).fitted).toBeNull();
    service.fitBounds(map, [RIYADH, north(1)]);
    expect((map as unknown as FakeMap).fitted).toEqual([RIYADH, north(1)]);
  });

  it('shows the surroundings of a single position', () => {
    const { element } = map as unknown as FakeMap;
    // An element outside the page has no width, and `fitBounds` widens nothing then. Of these 500
    // pixels 400 remain after the padding, and 0.8 of them are the 320 expected below.
    Object.defineProperty(element, 'clientWidth', { value: 500 });
    service.fitBounds(map, [RIYADH]);
    const longitudes = (map as unknown as FakeMap).fitted!.map(({ lng }) => lng);
    expect(Math.max(...longitudes) - Math.min(...longitudes)).toBeCloseTo(0.0069, 4); // 320 pixels at zoom 16
  });

  it('moves the view only for a marker that has left it, or went under a panel', () => {
    const view = map as unknown as FakeMap;
    Object.defineProperties(view.element, { clientWidth: { value: 1000 }, clientHeight: { value: 1000 } });
    view.bounds = { north: 25, east: 47, south: 24, west: 46 };
    // The view is one degree high on 1000 pixels. Latitude 24.6 lies at 400 from the top and stays
    // in view, 24.4 at 600 touches the panel that covers the lowest 400, and 25.1 is above the
    // view.
    service.setInsets(map, { bottom: 400 }, false);
    for (const [lat, moves] of [
      [24.6, false],
      [24.4, true],
      [25.1, true],
    ] as const) {
      const at = { lat, lng: 46.5 };
      service.reveal(map, at);
      // Each round has a new position object, so a centre left from an earlier round cannot match.
      expect(view.options.center === at).toBe(moves);
    }
  });
});
