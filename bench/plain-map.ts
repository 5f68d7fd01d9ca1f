import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type library from 'ol/dist/ol';
import { run, settled, type Work, workOf } from './browser';

declare const ol: typeof library;

/** What the map library alone takes for the same places, in the same page: the measure for what we draw with it. */
export class PlainMap {
  private constructor(private readonly page: Page) {}

  static async load(page: Page): Promise<PlainMap> {
    await run(page, readFileSync(new URL('../node_modules/ol/dist/ol.js', import.meta.url), 'utf8'));
    await settled(page);
    return new PlainMap(page);
  }

  /** Puts in a point at each place, all at once; nothing is drawn. */
  points(places: readonly number[][]): Promise<Work> {
    return workOf(this.page, () =>
      this.page.evaluate(places => {
        const source = new ol.source.Vector();
        source.addFeatures(places.map(place => new ol.Feature(new ol.geom.Point(ol.proj.fromLonLat(place)))));
      }, places),
    );
  }
}
