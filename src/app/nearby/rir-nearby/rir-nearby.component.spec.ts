import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import type { TrackMarker } from '../../services/map/map-adapter';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { FakeSocket } from '../../services/testing/fake-socket';
import { signIn } from '../../services/testing/sign-in';
import { MOST_PINS } from './pins';
import RirNearbyComponent from './rir-nearby.component';

const KM = 1 / 111.18957;
const record = (vin: string, north?: number) =>
  ({ vin, plateNo: vin, status: 'Idle', latitude: north && 24 + north * KM, longitude: 46 }) as LiveVehicleRecord;

describe('who is near a vehicle', () => {
  const maps = new FakeMaps();
  const pinned = () => maps.asked('addTrackMarkers').map(([pins]) => (pins as TrackMarker[]).map(pin => pin.content));

  async function open(fleet: LiveVehicleRecord[]) {
    maps.calls.length = 0;
    FakeSocket.install();
    TestBed.configureTestingModule({
      providers: [...[provideHttpClientTesting(), provideIonicAngular(), provideRouter([]), maps.provider]],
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

  it('is pinned on request, up to the radius and with the vehicle itself', async () => {
    const fleet = [record('own', 1), record('far', 6.01), record('near', -3.2), record('edge', 5.99), record('lost')];
    const { choose, page, session, store } = await open(fleet);
    const show = () => page.querySelector<HTMLElement>('.btn--ink')!;
    expect(page.querySelector('h2')!.textContent).toContain('2');
    expect(pinned()).toEqual([]);
    show().click();
    await vi.waitFor(() => expect(pinned()).toEqual([['edge', 'near', 'own']]));

    await choose(fleet[1]);
    await vi.waitFor(() => expect(maps.calls.map(([name]) => name).slice(-2)).toEqual(['clearLayers', 'addMarker']));
    expect(pinned()).toHaveLength(1);

    await choose(fleet[4]);
    expect(page.textContent).toContain('This vehicle has no position yet');
    expect(show()).toHaveProperty('disabled', true);
    store.wsResponse({ liveDatas: { lost: record('lost', 2) }, statusCount: null, alerts: null });
    await vi.waitFor(() => expect(page.querySelector('h2')?.textContent).toContain('3'));
    await session.forget();
  });

  it('is grouped where pins would hide each other', async () => {
    const { page, session } = await open(
      Array.from({ length: MOST_PINS + 1 }, (_, i) => record(`V${i}`, 1 + i / 1000)),
    );
    page.querySelector<HTMLElement>('.btn--ink')!.click();
    await vi.waitFor(() => expect(maps.asked('updateVehicles').at(-1)?.[0]).toHaveLength(MOST_PINS + 1));
    expect(pinned()).toEqual([]);
    await session.forget();
  });
});
