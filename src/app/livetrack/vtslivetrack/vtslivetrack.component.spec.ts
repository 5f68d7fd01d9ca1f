import { provideHttpClientTesting } from '@angular/common/http/testing';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of, Subject } from 'rxjs';
import type { TrackedPoint } from '../../domain/track';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { AddressLookup } from '../../services/vehicle/address-lookup';
import { CommonService } from '../../services/common.service';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { Device } from '../../services/platform/platform';
import { PAGE, type Session } from '../../services/session';
import { FakeSocket } from '../../services/testing/fake-socket';
import { signIn } from '../../services/testing/sign-in';
import { TrackLoader } from '../../services/vehicle/track-loader';
import VtslivetrackComponent from './vtslivetrack.component';

const record = (vin: string, lat = 24, more: Partial<LiveVehicleRecord> = {}) =>
  ({
    ...{ vin, plateNo: vin, icon: 'CAR', status: 'Running', speed: 40, timeStamp: '2026-10-20 00:00:30' },
    ...{ latitude: lat, longitude: lat + 22 },
    ...more,
  }) as LiveVehicleRecord;

describe('live tracking', () => {
  const device = { phone: false, desktop: true };
  let maps: FakeMaps;
  let session: Session;
  let track: Subject<TrackedPoint[] | null>;
  let asked: unknown[][];
  let fixture: ComponentFixture<VtslivetrackComponent>;
  const emitted: unknown[] = [];

  const text = () => (fixture.nativeElement as HTMLElement).textContent.replace(/\s+/g, ' ');
  const settle = () => fixture.whenStable();
  const tell = async (...records: LiveVehicleRecord[]) => {
    FakeSocket.last.tell({ liveDatas: Object.fromEntries(records.map(each => [each.vin, each])), statusCount: null });
    await settle();
  };
  const follow = async (vehicle: Partial<LiveVehicleRecord>) => {
    fixture.componentRef.setInput('gridLiveChange', vehicle);
    await settle();
  };
  /** Where the marker was moved to last. */
  const stands = () => maps.asked('moveMarker').at(-1)?.[2];

  const open = async (phone = false, chosen: LiveVehicleRecord | null = record('A')) => {
    Object.assign(device, { phone, desktop: !phone });
    FakeSocket.install();
    maps = new FakeMaps();
    track = new Subject();
    asked = [];
    emitted.length = 0;
    const points = (...question: unknown[]) => (asked.push(question), track);
    const locate = (_: string, lat: number) => of(`Street ${lat}`);
    TestBed.configureTestingModule({
      providers: [
        provideHttpClientTesting(),
        provideIonicAngular(),
        maps.provider,
        { provide: PAGE, useValue: {} },
        { provide: Device, useValue: device },
        { provide: CommonService, useValue: {} },
        { provide: TrackLoader, useValue: { points } },
        { provide: AddressLookup, useValue: { locate } },
      ],
    });
    vi.stubGlobal('matchMedia', () => ({ matches: true })); // arrives at once
    session = signIn();
    session.choose(chosen);
    fixture = TestBed.createComponent(VtslivetrackComponent);
    fixture.componentInstance.gridView.subscribe(vehicle => emitted.push([vehicle.vin, vehicle['type']]));
    await settle();
    FakeSocket.last.open().tell({ liveDatas: { A: record('A'), B: record('B', 25) }, statusCount: {}, alerts: null });
    await settle();
  };
  afterEach(async () => {
    fixture.destroy();
    await session.forget();
    vi.unstubAllGlobals();
  });

  it('shows the chosen vehicle with its values, and moves with its reports alone', async () => {
    await open();
    expect(emitted).toEqual([['A', 'liveTracking']]);
    await tell(record('B', 30));
    expect(stands()).toBe(24);
    await tell(record('A', 24.5, { speed: 61 }));
    expect(stands()).toBe(24.5);
    expect(text()).toContain('61 km/h');
    expect(text()).toContain('Street 24.5');
    const picture = () => maps.asked('moveMarker').at(-1)![3];
    const running = picture();
    await tell(record('A', 24.5, { status: 'Idle' }));
    expect(picture()).not.toBe(running);
  });

  it('keeps its place in a tunnel, while the values go on, and both when it leaves the fleet', async () => {
    await open();
    await tell(record('A', 0, { speed: 33, longitude: 0 }));
    expect(stands()).toBe(24);
    expect(text()).toContain('33 km/h');
    expect(text()).not.toContain('no position');
    FakeSocket.last.tell({ liveDatas: { B: record('B') }, statusCount: {}, alerts: null });
    await settle();
    expect(stands()).toBe(24);
    expect(text()).toContain('33 km/h');
  });

  it('turns to another vehicle, even without a connection, and shows its last minute, forwards, until it reports', async () => {
    await open();
    const socket = FakeSocket.last;
    socket.end(true);
    await follow(record('B', 25));
    expect(emitted.at(-1)).toEqual(['B', 'liveTracking']);
    expect(asked).toEqual([['B', new Date(2026, 9, 19, 23, 59, 30), new Date(2026, 9, 20, 0, 0, 30)]]);
    expect(stands()).toBe(25);

    track.next([null, 25.1, 25.2].map(lat => ({ place: lat && { lat, lng: 40 + lat } }) as TrackedPoint));
    await vi.waitFor(() => expect(stands()).toBe(25.1));
    expect(maps.asked('moveMarker').at(-1)).toContainEqual([]); // it has not driven back there
    FakeSocket.last.open();
    await tell(record('B', 25.3));
    expect(stands()).toBe(25.3);
    expect(track.observed).toBe(false);
  });

  it('asks the server for one vehicle at a time, and ends with its screen', async () => {
    await open();
    const { modes } = FakeSocket.last;
    expect(modes.filter(mode => mode !== 'dashboardData')).toEqual(['liveTrackConnect A']);
    await follow(record('B', 25));
    fixture.destroy();
    expect(FakeSocket.last.modes.filter(mode => mode !== 'dashboardData')).toEqual([
      'liveTrackConnect A',
      'liveTrackDisConnect A',
      'liveTrackConnect B',
      'liveTrackDisConnect B',
    ]);
  });

  it('shows its map while no vehicle is chosen', async () => {
    await open(false, null);
    expect(maps.asked('loadMap')).toHaveLength(1);
    await follow(record('B', 25));
    expect(text()).toContain('Street 25');
  });

  it('waits for a vehicle of which it knows the id alone, and hears it from its host', async () => {
    await open();
    await follow({ vin: 'bus' });
    expect(text()).toContain('This vehicle has no position yet');
    fixture.componentRef.setInput('liveTrackChanging', { liveDatas: { bus: record('bus', 26) } });
    await settle();
    expect(stands()).toBe(26);
    await tell(record('A', 24.9));
    expect(text()).toContain('Street 26');
  });

  it('asks on a phone before it looks for the address of another place', async () => {
    await open(true);
    expect(text()).toContain('Street 24');
    await tell(record('A', 24.5));
    const ask = [...fixture.nativeElement.querySelectorAll('button')].find(({ textContent }) =>
      textContent.includes('Click here to locate Address'),
    );
    expect(text()).not.toContain('Street');
    ask.click();
    await settle();
    expect(text()).toContain('Street 24.5');
  });
});
