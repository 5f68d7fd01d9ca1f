/*
 * Exercises the zone editor through its rendered page and compares the drafts that reach a mocked
 * save, the messages and the map calls. A shared `open` builds the page with a fake map and
 * returns helpers that act as the user or the map would, then wait until the page is stable. The
 * map's side is played by calling the callbacks that the page handed to the fake. The mocks, the
 * stored zone and the search result live outside the tests, so `open` has to run before a test
 * changes the stored zone or reads a mock.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of } from 'rxjs';
import { app } from '../../../environments/environment';
import { readCircle, readPoint } from '../../domain/zones';
import type { GeofenceZone } from '../../interfaces/zones';
import { CommonService } from '../../services/common.service';
import type { DrawingStep } from '../../services/map/map-adapter';
import { type FoundPlace, PlaceSearch } from '../../services/map/place-search';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { ZonesApi } from '../../services/zones/zones-api';
import { GeofenceApi } from '../geofence-api';
import type { ZoneDraft } from './draft';
import GeofenceModelPage from './geofence-model.page';

const HERE = { lat: 24.5, lng: 46.5 };
const THERE = { lat: 25, lng: 47 };
/**
 * Three corners are the fewest that count as an area. None repeats the first, so the list comes
 * back from a draft unchanged.
 */
const CORNERS = ['24,46', '25,46', '25,47'];

describe('the zone editor', () => {
  const save = vi.fn((_: ZoneDraft, __?: GeofenceZone) => of(true));
  const presentToast = vi.fn();
  const ask = vi.fn();
  /** The zone as it is stored now. */
  let now: GeofenceZone | undefined;
  // Keeps its value between tests, so a test that searches sets it first. `exact` decides whether
  // the shape moves to the place or only the view does.
  let found: FoundPlace | null;

  // `app` is shared by the tests of this file. If the workforce mode stayed on, later tests would
  // find no choice of Road, Landmark or Circle.
  afterEach(() => (app.entryPoint = 'RIR'));

  async function open(zone?: GeofenceZone) {
    // Clears the recorded calls but keeps the implementations: `save` goes on answering true, and
    // `saved()` is undefined until this test saves.
    [save, presentToast, ask].forEach(each => each.mockClear());
    now = zone;
    const maps = new FakeMaps();
    const common = { presentToast, ask, waitFor: <T>(work: Promise<T>) => work };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        maps.provider,
        { provide: GeofenceApi, useValue: { save } },
        { provide: ZonesApi, useValue: { list: () => of([now]) } },
        { provide: PlaceSearch, useValue: { find: () => of(found) } },
        { provide: CommonService, useValue: common },
      ],
    });
    // The inputs are set before the first wait, so the page renders in edit mode from the start.
    const fixture = TestBed.createComponent(GeofenceModelPage);
    if (zone) {
      fixture.componentRef.setInput('mode', 'edit');
      fixture.componentRef.setInput('vinData', zone);
    }
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    const settled = async (act: () => unknown) => {
      act();
      await fixture.whenStable();
    };
    const told = () => page.querySelector('.sr[role=status]')!.textContent;
    // Can be read only after the page is stable, because the map is opened while it renders.
    const [clicked] = maps.asked('listen')[0] as [(click: object) => void];
    return {
      maps,
      tap: (at: object) => settled(() => clicked({ at })),
      // The corners must be in place before the callback runs, since the canvas reads them from
      // the map inside it. The last `setToPolygon` call counts: each redraw hands over new
      // callbacks, the third argument for a change of the corners and the fourth for a step.
      draw: (corners: string[], finished = true) => {
        maps.answers.getPolygonCoordinates = corners;
        return settled(() => (maps.asked('setToPolygon').at(-1)![2] as (finished: boolean) => void)(finished));
      },
      /** What a screen reader says after a step of the drawing. */
      step: async (step: DrawingStep) => {
        await settled(() => (maps.asked('setToPolygon').at(-1)![3] as (step: DrawingStep) => void)(step));
        return told();
      },
      told,
      hint: () => page.querySelector('p[role=status]')?.textContent,
      choose: (word: string) =>
        settled(() => [...page.querySelectorAll('label')].find(label => label.textContent!.trim() === word)!.click()),
      type: (selector: string, text: string) =>
        settled(() => {
          const field = page.querySelector<HTMLInputElement>(selector)!;
          field.value = text;
          field.dispatchEvent(new Event('input'));
          // Text alone doesn't start a search; the Enter key does.
          if (field.type === 'search')
            field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
        }),
      submit: () => settled(() => page.querySelector('form')!.dispatchEvent(new Event('submit'))),
      saved: () => save.mock.lastCall?.[0],
    };
  }

  it('saves the circle that the map shows: moved by a tap, resized, in the colour of its type', async () => {
    const { tap, type, choose, submit, saved, maps } = await open();
    await submit();
    expect([ask.mock.lastCall![0].message, save.mock.calls.length]).toEqual(['Enter your zone name', 0]);
    await type('[name=name]', 'Yard');
    await tap(HERE);
    await type('[type=range]', '2000');
    await choose('Restricted');
    expect([maps.asked('setCircleRadius').at(-1), maps.asked('setZoneType').at(-1)]).toEqual([[2000], ['Restricted']]);
    await submit();
    expect(saved()).toMatchObject({ name: 'Yard', type: 'Restricted' });
    // Resizing reads the centre back from the place text and builds a new circle, so the tapped
    // centre has to survive the change from 500 to 2000 metres.
    expect(readCircle(saved()!.place)).toEqual({ centre: HERE, radius: 2000 });
  });

  it('asks for what is missing on the map, and sends nothing', async () => {
    const { type, choose, submit, saved } = await open();
    await type('[name=name]', 'Yard');
    // Circle comes last because a new zone already has one on the map. Only choosing the shape
    // again empties its place.
    for (const [shape, words] of [
      ['Freeform', 'Please draw the Freeform'],
      ['Road', 'Please draw the Roadform'],
      ['Landmark', 'Please place the landmark on the map'],
      ['Circle', 'Please place the circle on the map'],
    ]) {
      await choose(shape);
      await submit();
      expect(presentToast).toHaveBeenLastCalledWith(words);
    }
    expect(saved()).toBeUndefined();
  });

  it('tells a screen reader each corner, and when the shape is finished', async () => {
    const { choose, step } = await open();
    await choose('Road');
    expect([await step(1), await step(2), await step('finished')]).toEqual([
      'Point 1',
      'Point 2',
      'The road is finished',
    ]);
  });

  it('says where a new zone lies, and that a place found by its name leaves it there', async () => {
    const { told, type } = await open();
    // The start position 24.440099, 46.843498, rounded to four decimals.
    expect(told()).toBe('The circle is on the map: 24.4401, 46.8435');
    found = { at: THERE, exact: false };
    await type('[type=search]', 'Al Malaz ');
    expect(presentToast).toHaveBeenLastCalledWith('Only the map has moved there', undefined, 'Al Malaz');
  });

  it('tells how to draw an area until its last corner', async () => {
    const { choose, draw, hint } = await open();
    await choose('Freeform');
    const corners = ['24.1,46.1', '24.2,46.1', '24.2,46.2'];
    // Three corners already fill the place, so only the `finished` flag keeps the hint on the
    // page.
    await draw(corners, false);
    expect(hint()).toContain('Tap corner after corner');
    await draw(corners);
    expect(hint()).toBe('');
  });

  // `Number` gives -5 for the first text and NaN for the other two, and neither is above 0.
  it.each(['-5', '1.2.3', '.'])('takes no speed limit of %s', async typed => {
    const { type, submit, saved } = await open();
    await type('[name=name]', 'Yard');
    await type('[name=speed]', typed);
    await submit();
    expect([saved(), presentToast.mock.lastCall]).toEqual([undefined, ['Enter a number above 0.']]);
    // Arabic-Indic digits reach the draft as "40".
    await type('[name=speed]', '٤٠');
    await submit();
    expect(saved()).toMatchObject({ speed: '40' });
  });

  it('refuses a comma in the name of an employees’ area, because the server separates areas by commas', async () => {
    // Set before the page opens, because the mode is a plain property and no signal reports a
    // later change. The new zone is then an area at once, and no shape has to be chosen.
    app.entryPoint = 'VAV';
    const { type, draw, submit, saved } = await open();
    await draw(CORNERS);
    await type('[name=name]', 'Yard, north');
    await submit();
    expect(saved()).toBeUndefined();
    await type('[name=name]', 'Yard north');
    await submit();
    expect(saved()).toMatchObject({ name: 'Yard north' });
  });

  it('puts a landmark where coordinates lead, but lets a search leave a drawn area alone', async () => {
    const { type, choose, draw, submit, saved } = await open();
    await type('[name=name]', 'Yard');
    await choose('Landmark');
    found = { at: THERE, exact: true };
    await type('[type=search]', '25,47');
    await submit();
    expect(readPoint(saved()!.place)).toEqual(THERE);

    await choose('Freeform');
    await draw(CORNERS);
    await type('[type=search]', '25,47');
    // An empty search removes the search marker from a drawn shape, whereas it would clear a
    // circle or a landmark.
    await type('[type=search]', '');
    await submit();
    expect(saved()!.place).toEqual(CORNERS);
  });

  // The answer null stands for a cancelled question: nothing is saved.
  it.each([
    ['Use the new one', ['1,1', '1,2', '2,2']],
    ['Keep the old one', CORNERS],
    [null, undefined],
  ])('asks about another outline that was not finished; after "%s" it saves %j', async (answer, place) => {
    const { maps, step, submit, saved } = await open({ id: 12, zone: 'Yard', type: 'freeForm', latlngs: CORNERS });
    // Two corners are too few for an area, so the canvas reports no other outline and the save
    // goes ahead without a question.
    maps.answers.getSketch = ['1,1', '1,2'];
    await step(2);
    ask.mockResolvedValue(answer);
    await submit();
    expect([ask.mock.calls.length, saved()!.place], 'stray taps').toEqual([0, CORNERS]);
    // Without this, the cancelled case would still see the draft of the first save.
    save.mockClear();
    maps.answers.getSketch = ['1,1', '1,2', '2,2'];
    await step(3);
    await submit();
    expect(ask.mock.calls[0][0]).toMatchObject({ message: 'Use the new outline?' });
    expect(saved()?.place).toEqual(place);
  });

  it('keeps what a colleague has changed meanwhile, and shows it if the save fails', async () => {
    const zone: GeofenceZone = { id: 12, zone: 'Yard', type: 'freeForm', latlngs: CORNERS };
    const { type, submit, saved, maps } = await open(zone);
    await type('[name=height]', '4');
    // Changed after the page has opened, so the form meets it only when it saves. The height typed
    // here is kept, while the untouched outline and speed come from the stored row.
    now = { ...zone, latlngs: ['1,1', '1,2', '2,2', '2,1'], status: '{"speed":"60"}' };
    save.mockReturnValueOnce(of(false));
    await submit();
    expect(saved()).toMatchObject({ place: now.latlngs, speed: '60', height: '4' });
    // Four corners and the first one again, which closes the outline.
    expect(maps.asked('setRoadLineString').at(-1)![0]).toHaveLength(5);
  });

  it('keeps all that was entered when the server refuses', async () => {
    const zone: GeofenceZone = { id: 12, zone: 'Yard', type: 'freeForm', latlngs: CORNERS };
    const { submit, saved, maps } = await open(zone);
    expect(maps.asked('setRoadLineString').at(-1)![0]).toHaveLength(4);
    // Refuses one save only; the second submit gets the usual true.
    save.mockReturnValueOnce(of(false));
    await submit();
    expect(ask.mock.lastCall![0]).toMatchObject({ header: 'Error', message: 'Zone not saved successfully' });
    await submit();
    expect({
      place: saved()!.place,
      before: save.mock.lastCall![1],
      told: presentToast.mock.lastCall,
    }).toEqual({
      place: CORNERS,
      before: zone,
      told: ['Your, Zone updated successfully'],
    });
  });
});
