/*
 * Runs the track history page against fakes for the map, the server, the fleet and the platform,
 * at a clock set to 10:42:07 on 20 October 2026. `beforeEach` prepares the answers by path, and
 * `open` builds the page, which sends its first requests at once. So whatever the first load
 * depends on has to be set before `open`; later answers can be changed in between. The results are
 * read from the recorded requests, the recorded map calls and the text of the page.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { isObservable, NEVER, of, Subject } from 'rxjs';
import { app, storageVariable } from '../../../environments/environment';
import { settings } from '../../../environments/settings';
import type { Position } from '../../domain/place';
import { AjaxService } from '../../services/ajax.service';
import type { MapClick, TrackMarker } from '../../services/map/map-adapter';
import { GoogleMapService } from '../../services/map/google-map.service';
import { MapEngine } from '../../services/map/map-engine';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { fakeGoogleMaps, type FakeMap, windows } from '../../services/map/testing/google-maps';
import { Files } from '../../services/platform/files';
import { AppPlatform } from '../../services/platform/platform';
import { Sharing } from '../../services/platform/sharing';
import { PAGE, type Session } from '../../services/session';
import { stored } from '../../services/stored';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { type KeptPage, openPage } from '../../services/testing/kept-page';
import { task } from '../../services/tasks';
import { signIn } from '../../services/testing/sign-in';
import { vehicle } from '../../services/testing/vehicle';
import RirTrackhistoryComponent from './rir-trackhistory.component';

/** Points of a track, one a minute from this hour on. Each is one degree further north. */
const points = (hour: number, ...statuses: string[]) =>
  statuses.map((vehicleStatus, i) => ({
    latitude: 20 + i,
    longitude: 46,
    speed: vehicleStatus === 'Running' ? 50 : 0,
    odometer: 250,
    vehicleStatus,
    timeStamp: `2026-10-20 ${String(hour).padStart(2, '0')}:${String(i).padStart(2, '0')}:00 AM`,
  }));

/**
 * The map calls that `drawn` reports. Others, such as `fitBounds`, are left out, so they can't
 * upset the expected order.
 */
const DRAWS = ['createLine_stop', 'addTrackMarkers', 'addMarker', 'moveMarker'];

describe('track history', () => {
  // The page gets this very object as its `AppPlatform`, so tests change it in place with
  // `Object.assign` and must do so before `open`.
  const platform = { phone: false, desktop: true, native: false };
  let common: FakeCommon;
  let fleet: FakeFleet;
  const save = vi.fn(async () => 'here');
  let copied: string[];
  let asked: { path: string; given: Record<string, string> }[];
  let answers: Record<string, unknown>;
  let maps: FakeMaps;
  let session: Session;
  let kept: KeptPage<RirTrackhistoryComponent>;
  let page: HTMLElement;

  const settle = () => kept.settle();
  const click = async (text: string, within = 'button') => {
    // The label and the text are searched together and the first match wins, so an empty text
    // picks the first element that fits the selector. Without a match the click throws and the
    // test fails there.
    const found = [...page.querySelectorAll<HTMLElement>(within)].find(each =>
      `${each.ariaLabel ?? ''} ${each.textContent}`.includes(text),
    );
    found!.click();
    await settle();
  };
  /** The given fields of all requests to a path. */
  const requests = (path: string, ...fields: string[]) =>
    asked.filter(each => each.path === path).map(({ given }) => fields.map(field => given[field]).join(' '));
  /** What was drawn since the map was last cleared. */
  const drawn = () => {
    const since = maps.calls.findLastIndex(([name]) => name === 'clearLayers');
    return maps.calls.slice(since).flatMap(([name]) => (DRAWS.includes(name) ? name : []));
  };

  async function open(inputs: Record<string, unknown> = {}) {
    kept = await openPage(RirTrackhistoryComponent, inputs);
    page = kept.element;
    await settle();
  }

  beforeEach(() => {
    // The mock is created once for the whole suite, so its calls have to be cleared before each
    // test.
    save.mockClear();
    // Months count from 0, so 9 is October. Timeouts aren't in the list and stay real; the
    // playback's interval runs only when a test advances the clock.
    vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'], now: new Date(2026, 9, 20, 10, 42, 7) });
    Object.assign(platform, { phone: false, desktop: true });
    settings.shareSite = 'https://share.example';
    app.entryPoint = 'RIR';
    common = new FakeCommon();
    fleet = new FakeFleet();
    maps = new FakeMaps();
    asked = [];
    copied = [];
    answers = {
      '/trackHistory/trackhistoryRIR': [
        '2026-10-20 04:00:00#2026-10-20 05:00:00',
        '2026-10-19 22:00:00#2026-10-20 06:00:00',
      ],
      '/device/trackhistory': { routeGeometry: points(4, 'Running', 'Stop', 'Running', 'Idle', 'Running') },
    };
    // Stands in for the server. The base address only makes relative URLs readable. Posted data is
    // recorded in place of the query. A path without an answer never replies, while null is a
    // reply like any other, and an observable is passed on so that a test can choose the moment of
    // the reply.
    const ask = (url: string, data?: Record<string, string>) => {
      const { pathname, searchParams } = new URL(url, 'http://server');
      asked.push({ path: pathname, given: data ?? Object.fromEntries(searchParams) });
      const answer = pathname in answers ? answers[pathname] : NEVER;
      return isObservable(answer) ? answer : of(answer);
    };
    // Takes the URL alone, so that further arguments of a GET call aren't recorded as posted data.
    const get = (url: string) => ask(url);
    const ajax = { ajaxGet: get, ajaxGetJson: get, ajaxGetObject: get, ajaxPostMethod: ask, ajaxPostWithBody: ask };
    // `push` returns the new length, which is never 0 here, so copying reports success.
    const copy = async (text: Promise<string>) => !!copied.push(await text);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        common.provider,
        fleet.provider,
        maps.provider,
        { provide: AjaxService, useValue: ajax },
        { provide: AppPlatform, useValue: platform },
        { provide: Files, useValue: { save } },
        { provide: PAGE, useValue: { origin: 'https://fleet.example' } },
        { provide: Sharing, useValue: { copy } },
      ],
    });
    session = signIn();
    // The order matters: S comes first but is the one marked with `warrantyExpiry`, and the page
    // is expected to pass it over and begin with A.
    fleet.hold([vehicle('S', { warrantyExpiry: true }), vehicle('A'), vehicle('B')]);
  });
  afterEach(async () => {
    // The page goes before the real timers return, so an interval started on the fake clock is
    // also cleared on it.
    kept.destroy();
    await session.forget();
    storageVariable.authentication = '';
    vi.useRealTimers();
  });

  it('begins with the first trip of the first vehicle that has service', async () => {
    await open();
    expect(requests('/trackHistory/trackhistoryRIR', 'vin', 'fromDate', 'fromTime', 'toDate', 'toTime')).toEqual([
      'A 2026-10-20 12:00:00 AM 2026-10-20 10:42:07 AM',
    ]);
    // The first trip of the answer is loaded without a click. The trip search sends times with AM
    // and PM, the track request sends them in 24-hour form.
    expect(requests('/device/trackhistory', 'vehicleNo', 'fromDate', 'fromtime', 'totime', 'entryPoint')).toEqual([
      'A 2026-10-20 04:00:00 05:00:00 RIR',
    ]);
    expect(drawn()).toEqual(['createLine_stop', 'addTrackMarkers']);
    expect(maps.asked('addTrackMarkers').at(-1)![0]).toHaveLength(4); // a stop, an idle place and two flags
  });

  it('works "today" out anew for each search', async () => {
    await open({ gridLiveChange: vehicle('A') });
    // Moves the clock without running any interval. If the period were kept from the first search,
    // B's would still end at 10:42:07.
    vi.setSystemTime(new Date(2026, 9, 20, 11));
    await kept.set('gridLiveChange', vehicle('B'));
    expect(requests('/trackHistory/trackhistoryRIR', 'vin', 'toTime')).toEqual(['A 10:42:07 AM', 'B 11:00:00 AM']);
    expect(requests('/device/trackhistory', 'vehicleNo')).toEqual(['A', 'B']);
  });

  it('lists the new day after midnight, without a message if nothing has happened yet, and keeps the track', async () => {
    await open();
    await click('Play');
    await click('Pause');
    answers['/trackHistory/trackhistoryRIR'] = [];
    // Fourteen hours after 10:42:07 it is 00:42:07 on the 21st, so "Today" has become another day
    // while the page stayed open.
    vi.advanceTimersByTime(14 * 3_600_000);
    await settle();
    expect(requests('/trackHistory/trackhistoryRIR', 'fromDate')).toEqual(['2026-10-20', '2026-10-21']);
    expect(common.presentAlert).not.toHaveBeenCalled();
    // The play has cleared the track and drawn the marker. A track loaded or drawn again would
    // show up here as a line and markers.
    expect(drawn()).toEqual(['addMarker', 'moveMarker']);
    expect(requests('/device/trackhistory')).toHaveLength(1);
  });

  it('says when there are no trips, and asks for no track', async () => {
    answers['/trackHistory/trackhistoryRIR'] = [];
    await open();
    expect(common.presentAlert.mock.calls).toEqual([['No data', 'Data not available']]);
    expect(requests('/device/trackhistory')).toEqual([]);
  });

  it('calls a failure no empty answer, and asks again on request', async () => {
    // Null means that the request failed. An empty list, as in the test above, means that there
    // are no trips and brings up the alert.
    answers['/trackHistory/trackhistoryRIR'] = null;
    await open();
    expect(page.textContent).toContain('The trips did not load');
    answers['/trackHistory/trackhistoryRIR'] = ['2026-10-20 04:00:00#2026-10-20 05:00:00'];
    answers['/device/trackhistory'] = null;
    // This retry gets the trips and goes straight on to the track, which now fails in its turn.
    // The second retry is therefore for the track.
    await click('Retry');
    expect(page.textContent).toContain('The track did not load');
    answers['/device/trackhistory'] = { routeGeometry: points(4, 'Running', 'Running') };
    await click('Retry');
    expect(drawn()).toContain('createLine_stop');
    expect(common.presentAlert).not.toHaveBeenCalled();
  });

  it('says when a track has no position at all', async () => {
    // The longitude stays 46: a latitude of 0 is enough for a point to count as having no
    // position.
    answers['/device/trackhistory'] = { routeGeometry: points(4, 'Stop').map(point => ({ ...point, latitude: 0 })) };
    await open();
    expect(common.presentAlert.mock.calls).toEqual([['No data', 'No data available']]);
    expect(drawn()).toEqual([]);
  });

  it('hides the track while it plays; a switch during a pause draws it again below the marker', async () => {
    await open();
    await click('Play');
    expect(drawn()).toEqual(['addMarker', 'moveMarker']);
    // The first point never ends a step and the second one stands, so the first step ends at the
    // third, at 04:02. Three points of 250 metres make 0.750 km. Time, speed and distance follow
    // each other without spaces in the text.
    expect(page.querySelector('app-playback-bar')!.textContent).toContain('2026-10-20 04:02:0050 km/h0.750 km');

    await click('Pause');
    // Five intervals' worth of time; a timer that survived the pause would move the marker on from
    // latitude 22.
    vi.advanceTimersByTime(5000);
    await click('Markers');
    await click('Idle', 'label');
    // The line and the markers come first, so that the playback's marker ends up above them.
    expect(drawn()).toEqual(['createLine_stop', 'addTrackMarkers', 'addMarker', 'moveMarker']);
    // The map takes the longitude before the latitude.
    expect(maps.asked('moveMarker').at(-1)!.slice(1, 3)).toEqual([46, 22]);

    await click('Play');
    vi.advanceTimersByTime(1000);
    await settle();
    // The last argument is the way to the new place. It passes through the skipped idle point at
    // 23, so the marker follows the track and doesn't cut across.
    expect(maps.asked('moveMarker').at(-1)!.at(-1)).toEqual([22, 23, 24].map(lat => ({ lat, lng: 46 })));
    await click('Stop playback');
    expect(drawn()).toEqual(['createLine_stop', 'addTrackMarkers']);
  });

  it('fits the track into the view at the start and the end of a playback, but not at a pause', async () => {
    await open();
    await task(); // panels that have opened make room for themselves
    const fits = () => maps.asked('fitBounds').length;
    await click('Play');
    // Counted after the play, so a fit made at its start is already included and the checks below
    // measure the pause and the stop alone.
    const before = fits();
    await click('Pause');
    expect(fits()).toBe(before);
    await click('Stop playback');
    expect(fits()).toBe(before + 1);
  });

  it('keeps an open popup in view when a panel opens, instead of the whole track', async () => {
    answers['/login/company/latlngtoaddress/24/46/centralregion'] = 'King Fahd Rd';
    await open();
    // The first argument of `listen` is the page's own click handler; calling it plays a click on
    // the map.
    const [tell] = maps.asked('listen')[0] as [(click: MapClick) => void];
    const [markers] = maps.asked('addTrackMarkers').at(-1) as [TrackMarker[]];
    const at = { lat: 24, lng: 46 };
    tell({ at, marker: markers.at(-1)!.content });
    await settle();
    const calls = () => [maps.asked('showPopup').length, maps.asked('fitBounds').length];
    const [popups, fits] = calls();
    await click('Markers');
    // The open popup must be shown once more and the track must not be fitted. Both numbers are
    // compared together, because the panel needs a moment to open.
    await vi.waitFor(() => expect(calls()).toEqual([popups + 1, fits]));
    expect(maps.asked('showPopup').at(-1)).toContainEqual(at);
  });

  it('shows that it is loading only on its own page, not over the next one', async () => {
    // Without an answer the request stays pending, so the page is still loading when it is left.
    delete answers['/device/trackhistory'];
    await open();
    expect(page.querySelector('app-wait')).not.toBeNull();
    await kept.leave();
    expect(common.presentLoader).not.toHaveBeenCalled();
  });

  it('pauses while the page is hidden', async () => {
    await open();
    await click('Play');
    const steps = () => maps.asked('moveMarker').length;
    const before = steps();
    await kept.leave();
    // One interval would be enough to move the marker to the last point, so an unchanged count
    // shows that the timer has stopped.
    vi.advanceTimersByTime(5000);
    await kept.enter();
    expect(steps()).toBe(before);
    await click('Play');
    // Coming back doesn't resume the playback by itself. The next play takes one step at once,
    // without waiting for the interval.
    expect(steps()).toBe(before + 1);
  });

  it('saves one file, however quickly it is asked for again', async () => {
    // Keeps the reply back, so that all three taps fall into the time of one request. It never
    // completes: the first value has to be enough for saving.
    const route = new Subject<string>();
    answers['/trackHistory/generateKMLServlet'] = route;
    await open();
    for (let taps = 0; taps < 3; taps++) await click('KML');
    expect(requests('/trackHistory/generateKMLServlet')).toHaveLength(1);
    route.next('<kml/>');
    await vi.waitFor(() => expect(save).toHaveBeenCalledTimes(1));
    await settle();
    await click('KML'); // a second tap must not save a second file
    expect(requests('/trackHistory/generateKMLServlet')).toHaveLength(1);
    // The block on further taps ends by itself after a while, so the click is repeated until a
    // second request goes out.
    await vi.waitFor(async () => {
      await click('KML');
      expect(requests('/trackHistory/generateKMLServlet')).toHaveLength(2);
    });
  });

  it('sends the right date with both ends of a period over midnight', async () => {
    answers['/report/trackReport'] = { trackHistory: [{ Start: '04:00' }] };
    answers['/alert/mobileAlert'] = [{ plateNo: 'ABC A', alertTypes: 'IDLE', timeStamp: '2026-10-20 04:03:00' }];
    answers['/trackHistory/generateKMLServlet'] = '<kml/>';
    answers['/authenticatebyuser'] = { token: 'view' };
    answers['/device/trackApigenerate'] = { shortURL: 'short' };
    await open();
    // Chooses the second trip, which runs from 22:00 on the 19th to 06:00 on the 20th.
    await click('22:00:00', 'app-trips-card button');
    // A track or report request carries one date with two times, so a period over midnight is
    // asked for in two parts, cut between 23:59:59 and 00:00:00.
    const dates = ['2026-10-19 22:00:00 23:59:59', '2026-10-20 00:00:00 06:00:00'];
    // The first request belongs to the trip that was loaded on opening.
    expect(requests('/device/trackhistory', 'fromDate', 'fromtime', 'totime').slice(1)).toEqual(dates);
    await click('Trip report');
    expect(requests('/report/trackReport', 'fromDate', 'fromtime', 'totime')).toEqual(dates);
    await click('Alerts');
    // Alerts and the KML file take a date at both ends, so one request covers the whole period.
    const whole = '2026-10-19 22:00:00 2026-10-20 06:00:00';
    expect(requests('/alert/mobileAlert', 'vin', 'fromDate', 'toDate')).toEqual([`A ${whole}`]);
    expect(page.querySelectorAll('app-alert-card')).toHaveLength(1);
    await click('KML');
    expect(requests('/trackHistory/generateKMLServlet', 'fromDate', 'toDate')).toEqual([whole]);
    expect(save).toHaveBeenCalledWith('KML_ABC A_2026-10-19_2026-10-20.kml', expect.any(Blob));

    await click('Link');
    await vi.waitFor(() => expect(common.presentToast).toHaveBeenCalledWith('Url copied.'));
    expect(copied).toEqual(['https://share.example/#/tracking/short']);
    // The long link holds the vehicle, both ends of the period, the entry point, the region and
    // the token from `/authenticatebyuser`. The server's short form of it is what gets copied.
    expect(requests('/device/trackApigenerate', 'fullURL')).toEqual([
      'https://fleet.example/#/trackhistory/A/2026-10-19T22:00:00#2026-10-20T06:00:00/RIR/centralregion/view',
    ]);
    // Choosing another trip closes the alerts, which belonged to the old period.
    await click('04:00:00', 'app-trips-card button');
    expect(page.querySelector('app-route-alerts')).toBeNull();
  });

  it('shares a leg by its own times and colour', async () => {
    // The vehicle stops at 04:01 and the next point is at 05:00, which makes a stop of 59 minutes
    // between two drives.
    const way = [...points(4, 'Running', 'Stop'), ...points(5, ...Array<string>(25).fill('Running'))];
    answers['/device/trackhistory'] = { routeGeometry: way };
    answers['/trackHistory/trackhistoryRIR'] = ['2026-10-20 04:00:00#2026-10-20 05:30:00'];
    answers['/authenticatebyuser'] = { token: 'view' };
    answers['/device/trackApigenerate'] = { shortURL: 'short' };
    await open();
    await click('Legs');
    const field = page.querySelector<HTMLInputElement>('#leg-size')!;
    const cut = async (minutes: string) => {
      field.value = minutes;
      // Setting `value` from code fires no event, so the field's listener has to be told by hand.
      field.dispatchEvent(new Event('input'));
      await settle();
    };
    const panel = () => page.querySelector('app-leg-cards')!.textContent;
    expect(panel()).toContain('Enter how long');
    // The stop of 59 minutes is shorter than 90, so the track stays in one piece.
    await cut('90');
    expect(panel()).toContain('No stop between two drives is that long');
    // Ten in Arabic-Indic digits, which the field must understand too. The stop is longer than
    // that, so the track falls into two legs with a line each.
    await cut('١٠');
    expect(drawn()).toEqual(['createLine_stop', 'createLine_stop', 'addTrackMarkers']);
    await click('Copy a link to this leg');
    await vi.waitFor(() => expect(copied).toHaveLength(1));
    const [link] = requests('/device/trackApigenerate', 'fullURL');
    // The first six parts, up to the vehicle, are cut off. The times lie one second before 05:00
    // and 05:30, and the colour follows as an extra part that the link to a whole trip doesn't
    // have.
    expect(link.split('/').slice(6)).toEqual([
      '2026-10-20T04:59:59#2026-10-20T05:29:59',
      'RIR',
      'centralregion',
      'view',
      'grey',
    ]);
  });

  it('asks a phone’s whole period at once, and fills the card from what was tapped', async () => {
    Object.assign(platform, { phone: true, desktop: false });
    session.choose(vehicle('B', { reportedAt: Date.now() }));
    await open();
    // The period runs from midnight to now, not over the first trip of the list as on a desktop.
    expect(requests('/device/trackhistory', 'vehicleNo', 'fromtime', 'totime')).toEqual(['B 00:00:00 10:42:07']);
    expect(page.querySelector('app-gridview-card')!.textContent).toContain('Depot');

    answers['/login/company/latlngtoaddress/24/46/centralregion'] = 'King Fahd Rd';
    const [tell] = maps.asked('listen')[0] as [(click: MapClick) => void];
    const [markers] = maps.asked('addTrackMarkers').at(-1) as [TrackMarker[]];
    // The click lies at 1/1 but the answer is for 24/46: the address is looked up where the
    // marker's point is, not where the finger was.
    tell({ at: { lat: 1, lng: 1 }, marker: markers.at(-1)!.content });
    await settle();
    const card = page.querySelector('app-gridview-card')!.textContent;
    expect(card).toContain('King Fahd Rd');
    expect(card).toMatch(/04:04:00(?!\s*00:00)/); // without the time since the vehicle's last report
    expect(card).toMatch(/Odometer\s*--/);

    // while the track plays, the next step would replace the address at once
    answers['/login/company/latlngtoaddress/22/46/centralregion'] = 'Olaya St';
    // The first step ends at latitude 22. The five seconds below would carry the vehicle on to 24,
    // so the address for 22 stays only if asking for it holds the playback.
    await click('Play');
    await click('', 'app-gridview-card button');
    vi.advanceTimersByTime(5000);
    await settle();
    expect(page.querySelector('app-gridview-card')!.textContent).toContain('Olaya St');
  });

  it('finds the address of the live vehicle, also if it reports meanwhile, and its card stays live', async () => {
    Object.assign(platform, { phone: true, desktop: false });
    fleet.hold([vehicle('B', { latitude: 24, longitude: 46 })]);
    session.choose(fleet.list()[0]);
    await open();
    // Keeps the address back until the vehicle has reported again, so the reply must still find
    // its way to the changed vehicle.
    const address = new Subject<string>();
    answers['/login/company/latlngtoaddress/24/46/centralregion'] = address;
    await click('', 'app-gridview-card button');
    fleet.amend('B', { speed: 0 });
    address.next('King Fahd Rd');
    await settle();
    expect(page.querySelector('app-gridview-card')!.textContent).toContain('King Fahd Rd');
    // A location that the vehicle reports later replaces the address that was looked up.
    fleet.amend('B', { location: 'Olaya St' });
    await settle();
    expect(page.querySelector('app-gridview-card')!.textContent).toContain('Olaya St');
  });

  it('moves its own marker on Google’s map too, and tells a clicked one in the map’s window', async () => {
    fakeGoogleMaps();
    // The real Google service on top of a fake Google library, with texts that give back their
    // keys. `MapEngine` is made to hand it out instead of the fake map.
    const google = new GoogleMapService({ t: key => key ?? '', splitNameArabic: text => text ?? '' });
    const loadMap = vi.spyOn(google, 'loadMap');
    vi.spyOn(TestBed.inject(MapEngine), 'open').mockResolvedValue(google);
    answers['/login/company/latlngtoaddress/21/46/centralregion'] = 'King Fahd Rd';
    await open();
    const { drawn: shapes } = loadMap.mock.results[0].value as unknown as FakeMap;
    // Latitude 21 is the second point of the track, the stop.
    const stop = [...shapes].find(({ options }) => (options['position'] as Position)?.lat === 21)!;
    stop.fire('click');
    await settle();
    // The stop begins at 04:01 and the next point is at 04:02, hence one minute.
    expect(windows.at(-1)!.content.textContent).toMatch(/STOP FOR: 00:01:00.*LOCATION:King Fahd Rd/);

    await click('Play');
    await click('Pause');
    await click('Markers');
    // Hiding the idle places draws the track again during the pause. The marker has to come
    // through this and still move with the next play, from 22 past the idle point to 24.
    await click('Idle', 'label');
    await click('Play');
    const player = [...shapes].find(({ options }) => options['title'] === 'playback')!;
    expect(player.options['position']).toEqual({ lat: 24, lng: 46 });
  });

  it('shows a visitor the linked period in the linked colour, and nothing that needs a login', async () => {
    // These stored values make the page a visitor's view of a shared link. It reads them while it
    // starts, so they are set before `open`.
    stored('fromDate').set('2026-10-20T04:00:00');
    stored('toDate').set('2026-10-20T05:00:00');
    stored('color').set('blue');
    stored('seprateLogin').set('true');
    session.choose(vehicle('B', { latitude: 24, longitude: 46 }));
    await open();
    expect(requests('/device/trackhistory', 'vehicleNo', 'fromtime', 'totime')).toEqual(['B 04:00:00 05:00:00']);
    expect(maps.asked('createLine_stop')[0][1]).toBe('blue');
    // The map opens at the position of the chosen vehicle.
    expect(maps.asked('loadMap')[0][1]).toEqual({ lat: 24, lng: 46 });
    const offered = [...page.querySelectorAll('app-track-panels button')].map(button => button.textContent!.trim());
    // Alerts, KML and Link, which the tests above use after signing in, are not offered to a
    // visitor.
    expect(offered).toEqual(['Legs', 'Markers', 'Trip report']);
    expect(page.querySelector('select')).toBeNull();
    expect(page.querySelector('app-trips-card')!.textContent).toContain('2026-10-20 05:00:00');
  });

  it('tells a visitor with a phone the day and the time', async () => {
    Object.assign(platform, { phone: true, desktop: false });
    stored('fromDate').set('2026-10-20T04:00:00');
    stored('toDate').set('2026-10-20T05:00:00');
    stored('seprateLogin').set('true');
    session.choose(vehicle('B'));
    await open();
    // The linked period may lie on another day, so the time alone would not be enough.
    expect(page.textContent).toContain('2026-10-20 04:00:00');
  });
});
