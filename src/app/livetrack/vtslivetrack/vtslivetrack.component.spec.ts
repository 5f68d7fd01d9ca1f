/*
 * Runs the whole live view against a fake socket, a fake map and stubbed loaders. Reports enter
 * through the socket or through the component's inputs, and the results are read from the page's
 * text, the recorded map calls and the requests sent to the server. `open` builds everything anew
 * for each test, and the variables declared above it hold what the current test works with. The
 * cases cover following, switching, leaving and missing data.
 */
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of, Subject } from 'rxjs';
import type { TrackedPoint } from '../../domain/track';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { AddressLookup } from '../../services/vehicle/address-lookup';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { AppPlatform } from '../../services/platform/platform';
import { type Session } from '../../services/session';
import { FakeSocket } from '../../services/testing/fake-socket';
import { type KeptPage, openPage } from '../../services/testing/kept-page';
import { signIn } from '../../services/testing/sign-in';
import { vehicle } from '../../services/testing/vehicle';
import { TrackLoader } from '../../services/vehicle/track-loader';
import VtslivetrackComponent from './vtslivetrack.component';

/**
 * The longitude follows the latitude, so another `lat` changes both coordinates, as a glide
 * requires.
 */
const record = (vin: string, lat = 24, more: Partial<LiveVehicleRecord> = {}) =>
  vehicle(vin, { timeStamp: '2026-10-20 00:00:30', latitude: lat, longitude: lat + 22, ...more });

describe('live tracking', () => {
  // `open` changes this object in place, and does so before the page exists, because `LiveCard`
  // reads `phone` only once, when it is created.
  const platform = { phone: false, desktop: true };
  let maps: FakeMaps;
  let session: Session;
  let track: Subject<TrackedPoint[] | null>;
  let asked: unknown[][];
  let page: KeptPage<VtslivetrackComponent>;
  const emitted: unknown[] = [];

  // Runs of white space become one space, so that the expected texts do not depend on the
  // template's line breaks.
  const text = () => page.element.textContent.replace(/\s+/g, ' ');
  // With `statusCount` null, a message updates the vehicles it names and leaves the others in the
  // fleet.
  const tell = async (...records: LiveVehicleRecord[]) => {
    FakeSocket.last.tell({ liveDatas: Object.fromEntries(records.map(each => [each.vin, each])), statusCount: null });
    await page.settle();
  };
  const follow = (vehicle: Partial<LiveVehicleRecord>) => page.set('gridLiveChange', vehicle);
  // Leaves out the requests for the dashboard, so that just the start and end of live tracking
  // remain, in the order sent.
  const requests = () => FakeSocket.last.modes.filter(mode => mode !== 'dashboardData');
  /** Where the marker was last moved to. */
  const stands = () => maps.asked('moveMarker').at(-1)?.[2];

  // The socket, the providers and the chosen vehicle must be in place before the page opens, since
  // it begins to follow at once.
  const open = async (phone = false, chosen: LiveVehicleRecord | null = record('A')) => {
    Object.assign(platform, { phone, desktop: !phone });
    FakeSocket.install();
    maps = new FakeMaps();
    track = new Subject();
    asked = [];
    emitted.length = 0;
    const points = (...question: unknown[]) => {
      // Keeps the arguments of each question, so a test can check the vehicle and the period asked
      // for.
      asked.push(question);
      return track;
    };
    const locate = (_: string, lat: number) => of(`Street ${lat}`);
    TestBed.configureTestingModule({
      providers: [
        provideHttpClientTesting(),
        provideIonicAngular(),
        maps.provider,
        { provide: AppPlatform, useValue: platform },
        { provide: TrackLoader, useValue: { points } },
        { provide: AddressLookup, useValue: { locate } },
      ],
    });
    vi.stubGlobal('matchMedia', () => ({ matches: true })); // reduced motion: the marker arrives at once
    session = signIn();
    session.choose(chosen);
    page = await openPage(VtslivetrackComponent, {}, ({ gridView }) =>
      gridView.subscribe(vehicle => emitted.push([vehicle.vin, vehicle.type])),
    );
    FakeSocket.last.open().tell({ liveDatas: { A: record('A'), B: record('B', 25) }, statusCount: {}, alerts: null });
    await page.settle();
  };
  afterEach(async () => {
    page.destroy();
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
    // The place is the same as before, so a new picture can only come from the changed status.
    await tell(record('A', 24.5, { status: 'Idle' }));
    expect(picture()).not.toBe(running);
  });

  it('keeps the last position if a report has none, and says that the vehicle was deleted', async () => {
    await open();
    // Zero for both coordinates counts as no position: the marker keeps its place while the speed
    // still changes.
    await tell(record('A', 0, { speed: 33, longitude: 0 }));
    expect(stands()).toBe(24);
    expect(text()).toContain('33 km/h');
    expect(text()).not.toContain('no position');
    // This message comes with counts and lacks A, which takes the vehicle out of the fleet.
    FakeSocket.last.tell({ liveDatas: { B: record('B') }, statusCount: {}, alerts: null });
    await page.settle();
    expect(stands()).toBe(24);
    expect(text()).toBe('This vehicle was deleted');
  });

  it('switches to another vehicle, also without a connection, and replays its last minute until it reports', async () => {
    await open();
    const socket = FakeSocket.last;
    // Without a connection no report can arrive, so the marker's place must come from the record
    // handed in.
    socket.end(true);
    await follow(record('B', 25));
    expect(emitted.at(-1)).toEqual(['B', 'liveTracking']);
    // The period is the minute that ends with the vehicle's last report, at half a minute past
    // midnight, so it begins on the day before. Months count from 0 in `Date`. A, which was
    // followed first, has caused no question.
    expect(asked).toEqual([['B', new Date(2026, 9, 19, 23, 59, 30), new Date(2026, 9, 20, 0, 0, 30)]]);
    expect(stands()).toBe(25);

    // The first point has no place and is left out, so the replay begins at 25.1. The next place
    // would follow two seconds later.
    track.next([null, 25.1, 25.2].map(lat => ({ place: lat && { lat, lng: 40 + lat } }) as TrackedPoint));
    await vi.waitFor(() => expect(stands()).toBe(25.1));
    expect(maps.asked('moveMarker').at(-1)).toContainEqual([]); // no line leads back to the place before
    FakeSocket.last.open();
    await tell(record('B', 25.3));
    expect(stands()).toBe(25.3);
    // The subject never completes by itself, so losing its observer shows that the report has
    // ended the replay.
    expect(track.observed).toBe(false);
  });

  it('asks the server for one vehicle at a time, and ends with its screen', async () => {
    await open();
    expect(requests()).toEqual(['liveTrackConnect A']);
    await follow(record('B', 25));
    page.destroy();
    // The old vehicle is released before the new one is requested, and destroying the page
    // releases the last.
    expect(requests()).toEqual([
      'liveTrackConnect A',
      'liveTrackDisConnect A',
      'liveTrackConnect B',
      'liveTrackDisConnect B',
    ]);
  });

  it('ends at the server when its page is left, and begins anew when the user comes back', async () => {
    await open();
    await page.leave();
    expect(requests()).toEqual(['liveTrackConnect A', 'liveTrackDisConnect A']);
    await page.enter();
    expect(requests().at(-1)).toBe('liveTrackConnect A');
  });

  it('says when the data is no longer live', async () => {
    // The clock has to be replaced before the page opens, or its timers would be real ones.
    // Functions that are not listed, such as `requestAnimationFrame`, stay real.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    await open(true);
    expect(text()).not.toContain('Not updated since');
    vi.advanceTimersByTime(120_000);
    vi.useRealTimers();
    await page.settle();
    expect(text()).toContain('Not updated since');
  });

  it('shows its map while no vehicle is chosen', async () => {
    await open(false, null);
    expect(maps.asked('loadMap')).toHaveLength(1);
    await follow(record('B', 25));
    expect(text()).toContain('Street 25');
  });

  it('waits for the first report of a vehicle of which only the id is known', async () => {
    await open();
    // The fleet does not hold this id, so the card has nothing but the `vin` to go by.
    await follow({ vin: 'bus' });
    expect(text()).toContain('Please Wait!');
    expect(text()).not.toMatch(/no position|km\/h/);
    // A report without a position ends the waiting, but leaves the marker without a place until
    // the next one brings latitude 26.
    await page.set('liveTrackChanging', { liveDatas: { bus: record('bus', 0, { longitude: 0 }) } });
    expect(text()).toContain('This vehicle has no position yet');
    expect(text()).not.toContain('Please Wait!');
    await page.set('liveTrackChanging', { liveDatas: { bus: record('bus', 26) } });
    expect(stands()).toBe(26);
    // A report of the vehicle followed before must not take the card back.
    await tell(record('A', 24.9));
    expect(text()).toContain('Street 26');
  });

  it('asks on a phone before it looks for the address of another place', async () => {
    await open(true);
    expect(text()).toContain('Street 24');
    // On a phone only the first place is looked up unasked. After this move the old address would
    // be wrong, so it disappears and a button offers the new one.
    await tell(record('A', 24.5));
    const ask = [...page.element.querySelectorAll('button')].find(({ textContent }) =>
      textContent.includes('Click here to locate Address'),
    );
    expect(text()).not.toContain('Street');
    ask!.click();
    await page.settle();
    expect(text()).toContain('Street 24.5');
  });
});
