/*
 * Runs the map page with its real selection, filter and map state, but with a fake fleet, fake
 * server answers and a map that records what it is asked. A test opens the page, changes the fleet
 * signal or uses the page, waits with `settle`, and checks the latest call to the map. `open` has
 * to come before the helpers that click or search, because it sets `page` and `settle`. The fleet,
 * API and server objects are shared by all tests, so what a test changes there lasts until
 * something sets it again.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideRouter, RouterOutlet } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Platform } from '@ionic/angular/platform';
import { provideIonicAngular } from '@ionic/angular/provide';
import { NEVER, type Observable, of, Subject } from 'rxjs';
import { app } from '../../environments/environment';
import { recount } from '../domain/fleet';
import { zonesOf } from '../domain/zones';
import type { LiveSocketReply, LiveVehicleRecord } from '../interfaces/live';
import { CommonService } from '../services/common.service';
import { FleetSelection } from '../services/fleet-selection';
import { FleetStore } from '../services/fleet-store';
import type { ClusterMarkerData } from '../services/map/map-adapter';
import { GoogleMapService } from '../services/map/google-map.service';
import { MapEngine } from '../services/map/map-engine';
import { type FakeMap, fakeGoogleMaps, windows } from '../services/map/testing/google-maps';
import { FakeMaps } from '../services/map/testing/fake-map';
import { Pauses } from '../services/pauses';
import { AppPlatform } from '../services/platform/platform';
import { ServerTest } from '../services/server/server-test';
import { FilterState } from './filter/filter-state';
import { NOTHING_CHOSEN } from './filter/choice';
import { ZonesApi } from '../services/zones/zones-api';
import { MapviewApi } from './mapview-api';
import MapviewTabPage from './mapview-tab.page';

/**
 * Without `more` this is a vehicle that the map can draw. `more` is spread last, so it wins over
 * the defaults; the cast allows the other fields to be left out.
 */
const vehicle = (vin: string, status: string, latitude = 24.7, more: Partial<LiveVehicleRecord> = {}) =>
  ({
    vin,
    plateNo: `ABC ${vin}`,
    status,
    icon: 'CAR',
    latitude,
    longitude: 46.7,
    timeStamp: '',
    ...more,
  }) as LiveVehicleRecord;

/**
 * The catalogue holds this very object, so a later change of `latlng` shows in the next answer of
 * the fake zones API. The text has the latitude first.
 */
const zone = { name: 'Market', latlng: '24.6,46.8' };
const catalogue = { Landmark: { '4-landMark': zone } };
const zones = zonesOf(catalogue);

describe('the fleet map', () => {
  const list = signal<readonly LiveVehicleRecord[]>([]);
  const unfollow = vi.fn();
  const fleet = {
    list,
    state: signal('ready'),
    live: () => ({ state: 'ready' }),
    counts: () => recount(list(), { Running: 0, Stop: 0 }),
    // Searches the present list at each call, so a caller with an old record gets the newest one
    // with the same `vin`.
    vehicle: (vin: string) => list().find(each => each.vin === vin),
    current: ({ vin }: LiveVehicleRecord) => fleet.vehicle(vin) ?? null,
    follow: vi.fn(() => unfollow),
    catchUp: () => undefined,
    frames: new Subject<LiveSocketReply>(),
  };
  const api = {
    employeeTypes: () => of([]),
    // Doesn't answer at all, so tests that are not about the bell get neither a count nor a
    // failure.
    todayAlerts: (): Observable<number | null> => NEVER,
  };
  const server = { isRunning: () => of(true) };
  const platform = { phone: false };
  const presentAlert = vi.fn();
  const presentToast = vi.fn();
  let maps: FakeMaps;
  let page: HTMLElement;
  let filter: FilterState;
  let settle: () => Promise<unknown>;
  /** Takes the page out of view as Ionic does: it stays alive. */
  let leave: () => Promise<unknown>;

  // The vins of the latest drawing, in the order in which the map got them. It throws if nothing
  // has been drawn yet.
  const drawn = () =>
    (maps.asked('updateVehicles').at(-1)![0] as ClusterMarkerData[]).map(({ data }) => (data as LiveVehicleRecord).vin);
  // Takes the first match whose text contains `text`; without a text that is simply the first
  // match. A missing element makes the test fail here.
  const click = async (selector: string, text = '') => {
    const found = [...page.querySelectorAll<HTMLElement>(selector)].find(each => each.textContent!.includes(text));
    found!.click();
    await settle();
  };
  const search = async (text: string) => {
    const field = page.querySelector<HTMLInputElement>('input[type=search]')!;
    field.value = text;
    // Setting `value` from a script fires no event, so the page would not hear of the new text
    // without this.
    field.dispatchEvent(new Event('input'));
    await settle();
  };
  // Moves the fake clock far enough for the page's regular drawing, then waits for what follows
  // from it.
  const halfAMinute = async () => {
    vi.advanceTimersByTime(30_000);
    await settle();
  };

  async function open(address = 'All') {
    // Keeps the callback of each observer, so that `leave` can later report that the page is out
    // of view.
    const watching: ((seen: { isIntersecting: boolean }[]) => void)[] = [];
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        constructor(private readonly tell: (typeof watching)[number]) {
          watching.push(tell);
        }
        /**
         * Reports everything as visible as soon as it is observed, since no real layout is there
         * to decide it.
         */
        observe = () => this.tell([{ isIntersecting: true }]);
        disconnect = () => undefined;
      },
    );
    const harness = await RouterTestingHarness.create(`/map/${address}`);
    settle = () => harness.fixture.whenStable();
    leave = () => {
      // Detaching takes the page out of the outlet without destroying it, so its destroy hooks
      // don't run. The stubbed observers don't notice this by themselves and are told in the next
      // step.
      harness.fixture.debugElement.query(By.directive(RouterOutlet)).injector.get(RouterOutlet).detach();
      watching.forEach(tell => tell([{ isIntersecting: false }]));
      return settle();
    };
    page = harness.routeNativeElement!;
    // Asks the page's own injector, so that a test changes the same filter state that the page
    // uses.
    filter = harness.routeDebugElement!.injector.get(FilterState);
    await settle();
  }

  beforeEach(() => {
    // Only intervals and animation frames are faked. Timeouts and promises stay real, so that
    // waiting for `settle` can still end.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'requestAnimationFrame', 'cancelAnimationFrame'] });
    // `MapState` reads the mode and the phone flag once and keeps them, so a test that needs other
    // values sets them before `open`.
    app.entryPoint = 'RIR';
    platform.phone = false;
    [presentAlert, presentToast, unfollow].forEach(each => each.mockClear());
    maps = new FakeMaps();
    // One running and two stopped vehicles, all at the same place. Many expected lists and counts
    // below rest on this.
    list.set([vehicle('V1', 'Running'), vehicle('V2', 'Stop'), vehicle('V3', 'Stop')]);
    TestBed.configureTestingModule({
      providers: [
        maps.provider,
        provideIonicAngular(),
        provideRouter([{ path: 'map', component: MapviewTabPage, children: [{ path: ':type', children: [] }] }]),
        { provide: FleetStore, useValue: fleet },
        { provide: MapviewApi, useValue: api },
        { provide: ZonesApi, useValue: { catalogue: () => of(catalogue), links: () => of([]) } },
        { provide: ServerTest, useValue: server },
        { provide: CommonService, useValue: { presentAlert, presentToast } },
        { provide: AppPlatform, useValue: platform },
      ],
    });
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  it('draws all vehicles with a status and a place', async () => {
    // Only V1 is drawn. Its latitude is usable, and its longitude of 99.999999 reaches the map as
    // 0. V3 and V4 fail by their latitudes, V2 by its status.
    list.set([
      vehicle('V1', 'Running', 24.7, { longitude: 99.999999 }),
      vehicle('V2', 'Yet_to_transmit'),
      vehicle('V3', 'Idle', 0),
      vehicle('V4', 'Idle', 99.9999999999),
      vehicle('V5', ''),
    ]);
    await open();
    expect(drawn()).toEqual(['V1']);
    expect(maps.asked('updateVehicles').at(-1)![0]).toMatchObject([{ lat: 24.7, lng: 0, plateNo: 'ABC V1' }]);
  });

  it('keeps to the chosen status, also when it draws anew; a status without vehicles changes nothing', async () => {
    await open();
    await click('app-status-bar button', 'Stop');
    expect(drawn()).toEqual(['V2', 'V3']);
    // V1 and V2 swap their statuses, so the expected list shows that the status is applied anew
    // and not the old vins.
    list.set([vehicle('V1', 'Stop'), vehicle('V2', 'Running'), vehicle('V3', 'Stop')]);
    await halfAMinute();
    expect(drawn()).toEqual(['V1', 'V3']);

    list.set([vehicle('V1', 'Stop')]);
    await settle();
    await click('app-status-bar button', 'Running');
    expect(presentToast).toHaveBeenCalledWith("You didn't have any vehicle to show");
    expect(TestBed.inject(FleetSelection).status()).toBe('Stop');
  });

  it('shows the whole fleet again when the menu asks for it', async () => {
    await open();
    await click('app-status-bar button', 'Stop');
    // Opening has already moved the view, so only the difference counts: one choice may cause one
    // move, not two.
    const before = maps.asked('fitBoundsForCluster').length;
    TestBed.inject(FleetSelection).choose('All');
    await settle();
    expect(drawn()).toHaveLength(3);
    expect(maps.asked('fitBoundsForCluster').length).toBe(before + 1);
  });

  it('shows exactly the vehicles that were handed over', async () => {
    // Handed over before the page exists, as when another page leads here. The order given wins
    // over that of the fleet, and a vin without a vehicle is dropped.
    TestBed.inject(FleetSelection).handOver(['V3', 'V1', 'gone']);
    await open('Vin');
    expect(drawn()).toEqual(['V3', 'V1']);
  });

  it.each([
    ['vehicles with the next turn', 'RIR', 24.7],
    ['people at once', 'VAV', 24.8],
  ])('moves %s', async (_, mode, latitude) => {
    app.entryPoint = mode as typeof app.entryPoint;
    await open();
    list.set([vehicle('V1', 'Running', 24.8)]);
    await settle();
    // Vehicles still show the old drawing of three markers, hence the two empty objects:
    // `toMatchObject` also compares the length. People already show the new list of one.
    expect(maps.asked('updateVehicles').at(-1)![0]).toMatchObject([
      { lat: latitude },
      ...(mode === 'RIR' ? [{}, {}] : []),
    ]);
    await halfAMinute();
    expect(maps.asked('updateVehicles').at(-1)![0]).toMatchObject([{ lat: 24.8 }]);
  });

  it('moves vehicles at once when the user is back after a pause', async () => {
    await open();
    list.set([vehicle('V1', 'Running', 24.8)]);
    // The clock is not moved, so the new place can only come from the end of the pause.
    TestBed.inject(Pauses).end();
    await settle();
    expect(maps.asked('updateVehicles').at(-1)![0]).toMatchObject([{ lat: 24.8 }]);
  });

  it('shows only what is ticked, and stays with a single one wherever it drives', async () => {
    await open();
    await click('app-gridview-card input');
    expect(drawn()).toEqual(['V1']);
    list.set([vehicle('V1', 'Running', 25), ...list().slice(1)]);
    await halfAMinute();
    expect(maps.asked('setCenter').at(-1)).toMatchObject([{ lat: 25, lng: 46.7 }]);
    // The tick was set before the search, so V1 is listed along with the found V2. The map still
    // draws only V1, because ticks go before search results.
    await search('V2');
    expect(page.querySelectorAll('app-gridview-card').length, 'the ticked one stays in the list').toBe(2);
    expect(drawn()).toEqual(['V1']);
    // With the search over, the first box in the list is V1's again, and the next click takes its
    // tick away.
    await search('');
    await click('app-gridview-card input');
    expect(drawn()).toEqual(['V1', 'V2', 'V3']);
  });

  it('shows all vehicles that a filter has found if no ticked one is among them', async () => {
    await open();
    await click('app-gridview-card input');
    const fits = () => maps.asked('fitBoundsForCluster').length;
    // Counted after the tick, because ticking moves the view as well.
    const before = fits();
    TestBed.inject(FleetSelection).narrow(['V2', 'V3']);
    await settle();
    expect(drawn()).toEqual(['V2', 'V3']);
    expect(fits() - before).toBe(1);
    // A new array with the same vins: `frame` compares contents, so the view must not move a
    // second time.
    TestBed.inject(FleetSelection).narrow(['V2', 'V3']); // as when the user comes back to a map of employees
    await settle();
    expect(fits() - before).toBe(1);
  });

  it('finds plates; a phone stays with the only one that was found until the search is over', async () => {
    list.update(vehicles => [...vehicles, vehicle('V31', 'Idle')]);
    platform.phone = true;
    await open();
    const centred = () => maps.asked('setCenter').length;
    // "v3" finds V3 and V31, so nothing is followed; "v31" finds one, which is centred once; the
    // empty text ends the search. `before` is read after the search, so only the regular drawing
    // counts.
    for (const [text, vins, follows] of [
      ['v3', ['V3', 'V31'], 0],
      ['v31', ['V31'], 1],
      ['', ['V1', 'V2', 'V3', 'V31'], 0],
    ] as const) {
      await search(text);
      const before = centred();
      await halfAMinute();
      expect(drawn()).toEqual(vins);
      expect(centred() - before).toBe(follows);
    }
  });

  it('shows a clicked vehicle at its latest position and closes the filter', async () => {
    platform.phone = true;
    await open();
    await click('button', 'Map filter');
    const drawnBefore = list()[0];
    list.set([vehicle('V1', 'Running', 24.9), ...list().slice(1)]);
    // The fourth argument of `loadMap` is the page's click handler. It gets the record from the
    // last drawing, at 24.7, while the fleet already has V1 at 24.9.
    (maps.asked('loadMap')[0][3] as (clicked: { data: LiveVehicleRecord }) => void)({ data: drawnBefore });
    await settle();
    expect(page.querySelector('app-map-filter')).toBeNull();
    expect(maps.asked('reveal').at(-1)).toMatchObject([{ lat: 24.9 }]);
    // First the card is open and V1 has a marker of its own. Escape closes it, and in the second
    // round the marker may be grouped again but must stay at 24.9, not jump back to 24.7.
    for (const alone of [true, false]) {
      expect(maps.asked('updateVehicles').at(-1)![0]).toMatchObject([{ lat: 24.9, alone }, {}, {}]);
      page.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
      await settle();
    }
  });

  it('closes a card when the user turns to other vehicles, but not when its vehicle stops', async () => {
    await open();
    await click('app-status-bar button', 'Running');
    await click('app-gridview-card button');
    const card = () => page.querySelector('app-vehicle-overview');
    // V1 no longer fits the chosen status, yet its card is open, so `drawn` adds its marker to an
    // otherwise empty list.
    list.set([vehicle('V1', 'Stop'), ...list().slice(1)]);
    await halfAMinute();
    expect([!!card(), drawn()]).toEqual([true, ['V1']]);
    // A new search counts as turning to other vehicles. V2 is stopped and the status is still
    // Running, so nothing is left to draw.
    await search('V2');
    expect([!!card(), drawn()]).toEqual([false, []]);
  });

  it('keeps order and view after a look into the filter', async () => {
    await open();
    const state = () => page.querySelector('app-grid-filter');
    const fits = () => maps.asked('fitBoundsForCluster').length;
    const before = fits();
    await click('[aria-label=Filter]');
    await settle();
    expect(state()).not.toBeNull();
    state()!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
    await settle();
    expect([state(), fits() - before]).toEqual([null, 0]);
  });

  it('ends the live data of its card when the page is left', async () => {
    await open();
    // An open card listens to the back button. The number of listeners shows whether it has let
    // go.
    const heard = () => TestBed.inject(Platform).backButton.observers.length;
    const before = heard();
    (maps.asked('loadMap')[0][3] as (clicked: { data: LiveVehicleRecord }) => void)({ data: list()[0] });
    await settle();
    expect(fleet.follow).toHaveBeenCalledWith(list()[0]);
    expect(heard()).toBe(before + 1);
    // The page stays alive here, so the card must end its live data because it is out of view, not
    // because it is destroyed.
    await leave();
    expect(unfollow).toHaveBeenCalledOnce();
    expect(heard()).toBe(before);
  });

  it('shows no number at the bell where nobody could count, and doesn’t call that no alerts', async () => {
    // Null means that no answer came, unlike 0, which would be a real count.
    api.todayAlerts = () => of(null);
    await open();
    expect(page.querySelector('.count')).toBeNull();
    expect(presentToast).not.toHaveBeenCalled();
    // The API object outlives this test, so the silent answer is put back for the next ones.
    api.todayAlerts = () => NEVER;
  });

  it('counts again at the bell when a vehicle has sent an alert', async () => {
    let count = 4;
    // Each request gets a number one higher, so the bell tells how often the page has asked: still
    // 4 after half a minute without an alert, then 5 after exactly one more request.
    api.todayAlerts = () => of(count++);
    await open();
    await halfAMinute();
    expect(page.querySelector('.count')!.textContent).toBe('4');
    fleet.frames.next({ alerts: [{ vin: 'V1', alerttype: 'SOS' }] } as LiveSocketReply);
    await halfAMinute();
    expect(page.querySelector('.count')!.textContent).toBe('5');
    api.todayAlerts = () => NEVER;
  });

  it('takes its filter up again for people, unless another one has taken its place meanwhile', async () => {
    app.entryPoint = 'VAV';
    await open();
    const selection = TestBed.inject(FleetSelection);
    filter.choice.set({ ...NOTHING_CHOSEN, statuses: ['Stop'] });
    filter.mapFilterSelected();
    // V1 stops after the filter was applied. Entering again has to search anew and find three
    // vehicles, not repeat the earlier V2 and V3.
    list.set([vehicle('V1', 'Stop'), ...list().slice(1)]);
    filter.enter();
    expect(selection.filter()).toEqual(['V1', 'V2', 'V3']);
    // Another filter, or none at all, has replaced the page's own. Entering must leave that as it
    // is and clear the choice, which no longer describes what is shown.
    for (const other of [['V2'], null]) {
      selection.narrow(other);
      filter.enter();
      expect(selection.filter()).toEqual(other);
      expect(filter.choice()).toEqual(NOTHING_CHOSEN);
    }
  });

  it('draws chosen zones, keeps a filter that finds nothing, and removes both on reset', async () => {
    await open();
    await click('button', 'Map filter');
    filter.choice.set({ ...NOTHING_CHOSEN, zones });
    await click('button', 'Apply');
    expect(maps.asked('showZones').at(-1)).toEqual([[{ kind: 'point', at: { lat: 24.6, lng: 46.8 } }]]);
    expect(drawn()).toHaveLength(3);
    expect(presentToast).not.toHaveBeenCalled();
    zone.latlng = '24.5,46.8'; // another page has moved the zone
    filter.enter();
    await settle();
    expect(maps.asked('showZones').at(-1)).toEqual([[{ kind: 'point', at: { lat: 24.5, lng: 46.8 } }]]);

    // None of the vehicles is a bus. The empty result has to outlast the next regular drawing too,
    // and not fall back to the whole fleet.
    filter.choice.set({ ...NOTHING_CHOSEN, types: ['BUS'] });
    await click('button', 'Apply');
    await halfAMinute();
    expect(drawn()).toEqual([]);
    expect(presentToast).toHaveBeenCalledWith('No Vehicles to show');

    // The search alone would leave one vehicle, so the three after the reset show that it clears
    // the search text as well.
    await search('V2');
    await click('button', 'Reset');
    expect(drawn()).toHaveLength(3);
    expect(maps.asked('showZones').at(-1)).toEqual([[]]);
  });

  it.each([
    ['says so when the server does not run', false, 1],
    ['leaves it to the list when only the fleet did not come', true, 0],
  ])('%s', async (_, running, alerts) => {
    // The fleet fails in both rows and only this answer differs. The last row leaves it at true,
    // as it was at the start.
    server.isRunning = () => of(running);
    fleet.state.set('failed');
    await open();
    expect(presentAlert).toHaveBeenCalledTimes(alerts);
    fleet.state.set('ready');
  });

  it('works on Google’s map too, where a click opens the map’s own window', async () => {
    fakeGoogleMaps();
    const google = new GoogleMapService({ t: key => key ?? '', splitNameArabic: text => text ?? '' });
    const loadMap = vi.spyOn(google, 'loadMap');
    // Has to come before `open`, because providers can't be overridden once the injector has been
    // made.
    TestBed.overrideProvider(MapEngine, { useValue: { open: async () => google } });
    await open();
    // The spy lets the call through, so its first result is the map that the page really uses.
    const map = loadMap.mock.results[0].value as unknown as FakeMap;
    const markers = () => [...map.drawn];
    // All three vehicles stand at the same place, so they appear as one group with the label 3.
    expect(markers()).toMatchObject([{ options: { label: { text: '3' } } }]);

    await click('app-status-bar button', 'Running');
    vi.advanceTimersByTime(20); // the group disappears with the next frame
    expect(markers()).toHaveLength(1);
    markers()[0].fire('click');
    await settle();
    expect(windows.at(-1)?.content.textContent).toContain('ABC V1');
    expect(page.querySelector('app-vehicle-overview')).toBeNull();
  });
});
