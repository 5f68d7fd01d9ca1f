/*
 * Checks how panels narrow the part of a map that counts as free. The first tests compute with
 * plain boxes, the third follows the result through a rendered page to the calls that the fake map
 * records, and the last asks `MapPanels` which elements lie over a given map.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { languageInitializer } from '../../../environments/environment';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { AppPlatform } from '../../services/platform/platform';
import { MapPanel, type Edge, MapPanels } from './map-panel';
import { MapView } from './map-view';
import { coveredRoom, sideOf } from './under-panels';

/** The left, top, right and bottom edges. */
type Corners = [number, number, number, number];
const box = ([left, top, right, bottom]: Corners) => ({
  left,
  top,
  right,
  bottom,
  width: right - left,
  height: bottom - top,
});
/**
 * A map 1000 wide and 700 high that does not begin at 0, so that insets can't be mistaken for page
 * coordinates.
 */
const MAP: Corners = [100, 50, 1100, 750];

describe('panels over a map', () => {
  // The top panel ends at 120, 70 below the map's edge at 50, and the start panel ends at 500, 400
  // from the edge at 100. In the last case the panels would take 400 and 450 of 1000, and only the
  // start panel counts.
  it.each<[string, Partial<Record<Edge, Corners>>, object]>([
    ['at several edges', { top: [110, 60, 1090, 120], start: [110, 130, 500, 740] }, { top: 70, left: 400 }],
    ['beside the map, or without a size', { start: [0, 50, 100, 750], end: [900, 60, 900, 60] }, {}],
    ['that leave too little of it', { start: [100, 50, 500, 750], end: [650, 50, 1100, 750] }, { left: 400 }],
  ])('count: %s', (_, panels, room) => {
    const found = Object.entries(panels).map(([edge, at]) => ({ side: sideOf(edge as Edge, false), box: box(at) }));
    expect(coveredRoom(box(MAP), found)).toEqual({ top: 0, right: 0, bottom: 0, left: 0, ...room });
  });

  it('stand at the other side in Arabic', () => {
    expect({
      start: sideOf('start', true),
      end: sideOf('end', true),
      top: sideOf('top', true),
    }).toEqual({
      start: 'right',
      end: 'left',
      top: 'top',
    });
  });

  it('are passed to the map before it moves, without those of other pages', async () => {
    @Component({
      imports: [MapPanel, MapView],
      template: `
        <div class="ion-page">
          <app-map [chosen]="{ lat: 24, lng: 46 }" />
          @if (open()) {
            <section mapPanel="start"></section>
          }
        </div>
        <div class="ion-page"><section mapPanel="end"></section></div>
      `,
      changeDetection: ChangeDetectionStrategy.OnPush,
    })
    class Screen {
      readonly open = signal(false);
    }
    // The mock below reads both variables at each call, so assigning to them later moves the panel
    // or resizes the map.
    let panel: Corners = [100, 50, 300, 750];
    let map = MAP;
    vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
      return box(this.tagName === 'SECTION' ? panel : map) as DOMRect;
    });
    const maps = new FakeMaps();
    TestBed.configureTestingModule({
      providers: [maps.provider, { provide: AppPlatform, useValue: { phone: true } }],
    });
    const fixture = TestBed.createComponent(Screen);
    await fixture.whenStable();
    expect(maps.asked('setInsets').at(-1)).toMatchObject([{ left: 0, right: 0 }, false]);
    fixture.componentInstance.open.set(true);
    await fixture.whenStable();
    // The panel reaches from the map's left edge at 100 to 300, hence 200. The panel on the second
    // page adds nothing at the right.
    expect(maps.asked('setInsets').at(-1)).toMatchObject([{ left: 200, right: 0 }, false]);
    // in Arabic the panel stands at the other side, and the chosen vehicle stays clear of it
    panel = [900, 50, 1100, 750];
    languageInitializer.directory = 'rtl';
    await fixture.whenStable();
    expect(maps.asked('setInsets').at(-1)).toMatchObject([{ left: 0, right: 200 }, true]);
    expect(maps.asked('setCenter').at(-1)).toMatchObject([{ lat: 24, lng: 46 }]);
    // The change of direction centres the chosen place again, without a `reveal`.
    expect(maps.asked('reveal')).toEqual([]);
    // the same when the phone is turned
    map = [100, 50, 800, 750];
    // The panel goes in the same step in which the map gets narrower, so the inset falls back to 0
    // and the place is revealed.
    fixture.componentInstance.open.set(false);
    await fixture.whenStable();
    expect(maps.asked('setInsets').at(-1)).toMatchObject([{ left: 0, right: 0 }, true]);
    expect(maps.asked('reveal')).toEqual([[{ lat: 24, lng: 46 }]]);
    // The direction is shared by all tests in this file, and the mock sits on the prototype of
    // every element, so both are put back.
    languageInitializer.directory = 'ltr';
    vi.restoreAllMocks();
  });

  it('do not cover a map that lies inside them', async () => {
    @Component({
      imports: [MapPanel],
      template: `
        <div class="ion-page">
          <i></i>
          <nav mapPanel="start"></nav>
          <section mapPanel="end">
            <b></b>
            <footer mapPanel="bottom"></footer>
          </section>
        </div>
      `,
      changeDetection: ChangeDetectionStrategy.OnPush,
    })
    class Screen {}
    const fixture = TestBed.createComponent(Screen);
    await fixture.whenStable();
    const over = (map: string) =>
      TestBed.inject(MapPanels)
        .over(fixture.nativeElement.querySelector(map))
        .map(({ element }) => element.tagName);
    // The `i` stands directly on the page, so even the footer nested in the section counts.
    expect(over('i')).toEqual(['NAV', 'SECTION', 'FOOTER']);
    // For the `b` the section is the ground: it is left out itself, and so is the `nav`, which
    // lies outside it.
    expect(over('b')).toEqual(['FOOTER']);
  });
});
