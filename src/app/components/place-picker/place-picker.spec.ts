/*
 * These tests run `pickPlace` against a fake map and a fake position service, with no real dialog.
 * The helper `pick` passes `pickPlace` an `open` that creates the picker page, lets the test act
 * on it and then returns, which counts as closing. What comes back is the answer of `pickPlace`
 * plus the calls that the fake map recorded, so a test can check both the result and what the user
 * saw.
 */
import { TestBed } from '@angular/core/testing';
import { calculateRadius, readPoint } from '../../domain/zones';
import type { Dialogs } from '../../services/dialogs';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { Positioning } from '../../services/platform/position';
import { stored } from '../../services/stored';
import { pickPlace } from './pick-place';
import LatLongMapPickerPage from './place-picker';

const DEVICE = { lat: 24.7, lng: 46.7 };
const TAPPED = { lat: 24.440099, lng: 46.5 };

/** Opens the picker, lets `use` act in it, and closes it. */
async function pick(
  use: (page: { tap: (at: object) => void; locate: () => Promise<void>; search: (text: string) => unknown }) => unknown,
  from = '',
) {
  const maps = new FakeMaps();
  // Until the page asks for a position, this does nothing; each call of `locate` replaces it with
  // the resolver of a new promise. The test thus decides when the device answers.
  let found = (_: object) => {};
  const locate = () => new Promise(resolve => (found = resolve));
  TestBed.configureTestingModule({ providers: [maps.provider, { provide: Positioning, useValue: { locate } }] });
  // Takes the inputs that `pickPlace` would give to the dialog and sets them on the page one by
  // one. It resolves only after `use` has finished.
  const open = async (_: unknown, inputs: Record<string, unknown>) => {
    const fixture = TestBed.createComponent(LatLongMapPickerPage);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    // The first argument of the first `listen` call is the handler for clicks on the map; calling
    // it is a tap.
    const [clicked] = maps.asked('listen')[0] as [(click: object) => void];
    const here = async () => {
      found(DEVICE);
      await fixture.whenStable();
    };
    const search = async (text: string) => {
      const field = fixture.nativeElement.querySelector('input[type=search]') as HTMLInputElement;
      field.value = text;
      field.dispatchEvent(new Event('input'));
      // The text must arrive by the `input` event first, since the page searches for what its
      // signal holds when Enter comes.
      field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }));
      await fixture.whenStable();
    };
    await use({ tap: at => clicked({ at }), locate: here, search });
    await fixture.whenStable();
  };
  const answer = await pickPlace({ open } as unknown as Dialogs, from);
  return {
    answer,
    zones: maps.asked('showZones').at(-1)![0],
    fitted: maps.asked('fitBounds').length,
    centres: maps.asked('setCenter'),
  };
}

describe('a place on the map', () => {
  it('is the last tapped one, with a circle of 500 m around it', async () => {
    const { answer, zones } = await pick(({ tap }) => [DEVICE, TAPPED].forEach(tap));
    expect(answer!.point).toBe('24.440099,46.5');
    // The circle is a text of two points with "|" between them: the centre and a point on the
    // edge, so their distance is the radius.
    const [centre, east] = answer!.circle.split('|').map(readPoint);
    expect(centre).toEqual(TAPPED);
    expect(calculateRadius(centre!.lat, centre!.lng, east!.lat, east!.lng)).toBe(500);
    expect(zones).toEqual([{ kind: 'circle', centre: TAPPED, radius: 500, restricted: false }]);
  });

  it('is empty until the user taps, even if the device’s position is known or an earlier place was stored', async () => {
    stored('mapLocationPicker').set('1,2');
    // The single `fitBounds` shows that the map did move to the device, while the answer stays
    // null.
    const { answer, fitted } = await pick(({ locate }) => locate());
    expect([answer, fitted]).toEqual([null, 1]);
  });

  it('is not joined by the position of a device that answers late', async () => {
    // The tap comes before the position resolves, so `begin` finds a picked place and returns
    // before it fits the map.
    const { answer, zones, fitted } = await pick(({ tap, locate }) => {
      tap(TAPPED);
      locate();
    });
    expect({
      point: answer!.point,
      zones: (zones as object[]).length,
      fitted,
    }).toEqual({
      point: '24.440099,46.5',
      zones: 1,
      fitted: 0,
    });
  });

  it('moves the map to the coordinates that are searched for with Enter', async () => {
    const { centres } = await pick(async ({ search }) => search('24.5, 46.6'), '24.7,46.7');
    expect(centres).toContainEqual([{ lat: 24.5, lng: 46.6 }]);
  });

  it('shows the current place without a circle', async () => {
    const { answer, zones } = await pick(() => {}, '24.7,46.7');
    // A place that equals the start is drawn as a point; only a tapped or located one gets a
    // circle.
    expect([answer, zones]).toEqual([null, [{ kind: 'point', at: DEVICE }]]);
  });
});
