import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type library from 'ol/dist/ol';

type Places = readonly [longitude: number, latitude: number][];

declare const ol: typeof library;

/** Loads OpenLayers alone into the page. What it needs to draw is the measure for what the app needs. */
export async function loadPlainMap(page: Page) {
  const library = readFileSync(new URL('../node_modules/ol/dist/ol.js', import.meta.url), 'utf8');
  await page.evaluate(`${library}; 0`);
}

/** Adds a point at each place, all at once. */
export const putPoints = (page: Page, places: Places) =>
  page.evaluate(places => {
    setTimeout(() => {
      const source = new ol.source.Vector();
      source.addFeatures(places.map(place => new ol.Feature(new ol.geom.Point(ol.proj.fromLonLat([...place])))));
    });
  }, places);

/** Draws a line, with a point at each of its corners. */
export const drawTrack = (page: Page, places: Places) =>
  page.evaluate(places => {
    setTimeout(() => {
      const target = document.createElement('div');
      target.style.cssText = 'position: fixed; inset: 0; z-index: 9999';
      document.body.append(target);
      const corners = places.map(place => ol.proj.fromLonLat([...place]));
      const source = new ol.source.Vector();
      const layers = [new ol.layer.Vector({ source })];
      const map = new ol.Map({ target, controls: [], layers, view: new ol.View() });
      source.addFeature(new ol.Feature(new ol.geom.LineString(corners)));
      source.addFeatures(corners.map(corner => new ol.Feature(new ol.geom.Point(corner))));
      map.getView().fit(source.getExtent()!);
      map.once('rendercomplete', () => target.remove());
    });
  }, places);
