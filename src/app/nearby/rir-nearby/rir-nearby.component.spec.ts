/*
 * Runs the nearby list against a fake map and a fake socket, with vehicles placed along one
 * meridian so that their distances are easy to work out. `open` signs in, feeds one frame of live
 * data to the store and chooses the first vehicle; the test then reads the heading for the count
 * and the recorded map calls for the pins.
 */
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import type { ClusterMarkerData } from '../../services/map/map-adapter';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { FakeSocket } from '../../services/testing/fake-socket';
import { signIn } from '../../services/testing/sign-in';
import RirNearbyComponent from './rir-nearby.component';

/**
 * One kilometre in degrees of latitude. All records share a longitude, so the distance between two
 * of them is the difference of their `north` values.
 */
const KM = 1 / 111.18957;
/**
 * Without `north` the latitude stays undefined, which makes a vehicle without a position.
 */
const record = (vin: string, north?: number) =>
  ({ vin, plateNo: vin, status: 'Idle', latitude: north && 24 + north * KM, longitude: 46 }) as LiveVehicleRecord;

describe('who is near a vehicle', () => {
  const maps = new FakeMaps();
  const pinned = () => (maps.asked('updateVehicles').at(-1)![0] as ClusterMarkerData[]).map(({ plateNo }) => plateNo);
  /** The markers that are never part of a group. */
  const alone = () => {
    // Looks only at calls since the map was last cleared, as earlier markers are no longer on it.
    const from = maps.calls.findLastIndex(([name]) => name === 'clearLayers');
    return maps.calls.slice(from).flatMap(([name, , id]) => (name === 'addMarker' ? [id] : []));
  };

  async function open(fleet: LiveVehicleRecord[]) {
    // The fake map is shared by the whole block, so its record is emptied in place.
    maps.calls.length = 0;
    FakeSocket.install();
    TestBed.configureTestingModule({
      providers: [provideHttpClientTesting(), provideIonicAngular(), provideRouter([]), maps.provider],
    });
    const session = signIn();
    const store = TestBed.inject(FleetStore);
    TestBed.tick();
    store.wsResponse({
      liveDatas: Object.fromEntries(fleet.map(each => [each.vin, each])),
      statusCount: {},
      alerts: null,
    });
    const fixture = TestBed.createComponent(RirNearbyComponent);
    const page: HTMLElement = fixture.nativeElement;
    const choose = async (vehicle: LiveVehicleRecord) => {
      fixture.componentRef.setInput('gridLiveChange', vehicle);
      await fixture.whenStable();
    };
    await choose(fleet[0]);
    return { choose, page, session, store };
  }
  afterEach(() => vi.unstubAllGlobals());

  it('appears on the map on request, within the radius and with the vehicle itself', async () => {
    // Seen from 'own' at 1, 'near' is 4.2 km away, 'edge' 4.99 and 'far' 5.01. With the first
    // range of 5 km that leaves two neighbours, and 'lost' has no distance at all.
    const fleet = [record('own', 1), record('far', 6.01), record('near', -3.2), record('edge', 5.99), record('lost')];
    const { choose, page, session, store } = await open(fleet);
    const show = () => page.querySelector<HTMLElement>('.btn--ink')!;
    expect(page.querySelector('h2')!.textContent).toContain('2');
    expect(pinned()).toEqual([]);
    show().click();
    await vi.waitFor(() => expect(pinned()).toEqual(['own', 'near', 'edge']));
    expect(alone()).toEqual([]);

    // Another vehicle takes the pins off the map until the button is pressed again; a single
    // marker shows its place.
    await choose(fleet[1]);
    expect(pinned()).toEqual([]);
    expect(alone()).toEqual(['nearBy']);

    await choose(fleet[4]);
    expect(page.textContent).toContain('This vehicle has no position yet');
    expect(show()).toHaveProperty('disabled', true);
    // While the chosen vehicle has no position, the component keeps reading live data, so this
    // frame is enough to fill the list. From 2, 'own' is 1 km away, 'edge' 3.99 and 'far' 4.01,
    // while 'near' at 5.2 is out.
    store.wsResponse({ liveDatas: { lost: record('lost', 2) }, statusCount: null, alerts: null });
    await vi.waitFor(() => expect(page.querySelector('h2')?.textContent).toContain('3'));
    await session.forget();
  });
});
