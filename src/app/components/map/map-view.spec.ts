/*
 * Runs `MapView` inside a small host component against a fake map service, and checks the calls
 * that reach the service, not what is drawn. A test sets a signal of the host, awaits
 * `whenStable()` and then reads the recorded arguments by method name with `asked`. The waiting
 * matters: the map opens asynchronously and shows its vehicles over several tasks.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { settings } from '../../../environments/settings';
import type { Position } from '../../domain/place';
import type { ClusterMarkerData } from '../../services/map/map-adapter';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { stored } from '../../services/stored';
import { MapPopup } from './map-popup';
import { MapView } from './map-view';

@Component({
  imports: [MapView, MapPopup],
  template: `
    <app-map [vehicles]="vehicles()" [frame]="frame()" [chosen]="place()" (vehicle)="chosen.set($event)">
      <app-map-popup [at]="place()" (closed)="place.set(null)">{{ chosen()?.plateNo }}</app-map-popup>
    </app-map>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Screen {
  /**
   * An empty list, not undefined, so the map loads with grouping on and hands over the callback
   * for clicks.
   */
  readonly vehicles = signal<ClusterMarkerData[]>([]);
  readonly frame = signal(0);
  readonly chosen = signal<ClusterMarkerData | null>(null);
  /**
   * Bound both to the map's `chosen` and to the popup, so one value marks the vehicle's place and
   * opens its card.
   */
  readonly place = signal<Position | null>(null);
}

const vehicle = { plateNo: 'KHB 1207', lat: 24, lng: 46 } as ClusterMarkerData;

describe('a map', () => {
  async function shown() {
    const maps = new FakeMaps();
    // Must come before the component is created: TestBed takes no more providers after that.
    TestBed.configureTestingModule({ providers: [maps.provider] });
    const fixture = TestBed.createComponent(Screen);
    await fixture.whenStable();
    return { maps, fixture, screen: fixture.componentInstance, page: fixture.nativeElement as HTMLElement };
  }

  it('begins at the company’s place', async () => {
    stored('defaultLocation').set('24.7114,46.6744');
    const { maps } = await shown();
    expect(maps.asked('loadMap')[0][1]).toEqual({ lat: 24.7114, lng: 46.6744 });
  });

  it('draws each new list of vehicles, and moves the view to them only when asked to', async () => {
    const { maps, fixture, screen } = await shown();
    // The first list still has to be framed, so the view moves once. The second comes with the
    // same `frame` of 0 and is only drawn.
    for (const list of [[vehicle], [vehicle, vehicle]]) {
      screen.vehicles.set(list);
      await fixture.whenStable();
    }
    // Arguments are recorded without the map handle: here a single one, the list of two.
    expect(maps.asked('updateVehicles').at(-1)).toEqual([[vehicle, vehicle]]);
    expect(maps.asked('fitBoundsForCluster')).toHaveLength(1);
    screen.frame.set(1);
    await fixture.whenStable();
    expect(maps.asked('fitBoundsForCluster')).toHaveLength(2);
  });

  it('stays with a vehicle that was chosen before the view showed all', async () => {
    const { maps, fixture, screen } = await shown();
    const choose = async () => {
      TestBed.tick(); // the view begins to show all, which takes several tasks
      screen.place.set(vehicle);
      screen.vehicles.set([vehicle]);
      await fixture.whenStable();
    };
    screen.vehicles.set([vehicle, vehicle]);
    await choose();
    // One call, with one argument, a list of one place: the choice came while the first view was
    // pending, so the map shows that vehicle alone.
    expect(maps.asked('fitBounds')).toEqual([[[vehicle]]]);

    screen.place.set(null);
    await fixture.whenStable();
    screen.frame.set(1);
    await choose();
    // `frame` went to 1 with nothing chosen, and the choice followed before the view moved, so the
    // move is dropped.
    expect(maps.asked('fitBoundsForCluster')).toEqual([]);

    screen.frame.set(2); // a search, while the vehicle's card is open
    await fixture.whenStable();
    // Here the choice is older than the new `frame`, so it doesn't hold the view back.
    expect(maps.asked('fitBoundsForCluster')).toHaveLength(1);
  });

  it('tells a clicked vehicle, and stands a popup where the screen wants it', async () => {
    const { maps, fixture, screen } = await shown();
    // The fourth argument of `loadMap` is the callback for clicks; calling it stands in for a
    // click on the map.
    (maps.asked('loadMap')[0][3] as (clicked: ClusterMarkerData) => void)(vehicle);
    screen.place.set(vehicle);
    await fixture.whenStable();
    const [content, at] = maps.asked('showPopup').at(-1)!;
    expect((content as HTMLElement).textContent).toContain('KHB 1207');
    expect(at).toBe(vehicle);
    (content as HTMLElement).querySelector('button')!.click();
    await fixture.whenStable();
    expect(maps.asked('showPopup').at(-1)![1]).toBeNull();
  });

  it('switches to satellite pictures and back, where there are any', async () => {
    settings.tiles = {};
    expect((await shown()).page.querySelector('.satellite')).toBeNull();
    // `shown` configures TestBed again, which needs a fresh module.
    TestBed.resetTestingModule();
    settings.tiles = { satellite: '/{z}/{x}/{y}' };
    const { maps, fixture, page } = await shown();
    for (const satellite of [true, false]) {
      page.querySelector<HTMLElement>('.satellite')!.click();
      await fixture.whenStable();
      expect(maps.asked('showSatellite').at(-1)).toEqual([satellite]);
    }
    // `settings` is shared, so these tiles would otherwise stay for later tests.
    delete settings.tiles;
  });

  it('is closed when its screen is destroyed', async () => {
    const { maps, fixture } = await shown();
    fixture.destroy();
    expect(maps.asked('close')).toHaveLength(1);
  });
});
