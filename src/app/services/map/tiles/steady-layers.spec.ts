/*
 * Renders a map once, with one layer of each steady kind, and watches the two base renderer
 * methods. The overriding methods pass their calls on with super, so a call that arrives there has
 * come from OpenLayers through the override. If OpenLayers no longer called one of them, its
 * override would silently do nothing.
 */
import Feature from 'ol/Feature';
import LineString from 'ol/geom/LineString';
import OpenLayersMap from 'ol/Map';
import CanvasTileLayerRenderer from 'ol/renderer/canvas/TileLayer';
import CanvasVectorLayerRenderer from 'ol/renderer/canvas/VectorLayer';
import VectorSource from 'ol/source/Vector';
import XYZ from 'ol/source/XYZ';
import View from 'ol/View';
import { lineLook } from './looks';
import { SteadyLayer, SteadyTiles } from './steady-layers';
import { toMap } from './tile-map';

it('is still asked by OpenLayers for the steps that it overrides', () => {
  // jsdom has no canvas
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockImplementation(function (this: HTMLCanvasElement) {
    // Every context method can be called and returns null; only canvas gives back the element
    // itself.
    return new Proxy({}, { get: (_, name) => (name === 'canvas' ? this : () => null) }) as never;
  });
  const marks = vi.spyOn(CanvasVectorLayerRenderer.prototype, 'renderWorlds').mockReturnValue();
  const tiles = vi.spyOn(CanvasTileLayerRenderer.prototype, 'enqueueTiles').mockReturnValue();
  // Without a feature in view, the vector layer would have nothing to render and renderWorlds
  // would not be reached.
  const line = new Feature(new LineString([toMap({ lat: 0, lng: 0 }), toMap({ lat: 1, lng: 1 })]));
  const map = new OpenLayersMap({
    target: document.createElement('div'),
    view: new View({ center: [0, 0], zoom: 3 }),
    layers: [
      new SteadyTiles({ source: new XYZ({ url: '{z}/{x}/{y}' }) }),
      new SteadyLayer({ source: new VectorSource({ features: [line] }), style: lineLook('black') }),
    ],
  });
  // In jsdom the target has no size of its own, and without one no frame is rendered.
  map.setSize([300, 300]);
  map.renderSync();
  expect([marks, tiles].map(({ mock }) => mock.calls.length > 0)).toEqual([true, true]);
  map.dispose();
});
