import Feature from 'ol/Feature';
import LineString from 'ol/geom/LineString';
import Point from 'ol/geom/Point';
import VectorLayer from 'ol/layer/Vector';
import OlMap from 'ol/Map';
import { fromLonLat } from 'ol/proj';
import VectorSource from 'ol/source/Vector';
import View from 'ol/View';

/** Has the map library alone draw a line and a point at each of its corners. */
export function draw(places: readonly [longitude: number, latitude: number][]) {
  const target = document.createElement('div');
  target.style.cssText = 'position: fixed; inset: 0; z-index: 9999';
  document.body.append(target);
  const corners = places.map(place => fromLonLat([...place]));
  const source = new VectorSource();
  const map = new OlMap({ target, controls: [], layers: [new VectorLayer({ source })], view: new View() });
  source.addFeature(new Feature(new LineString(corners)));
  source.addFeatures(corners.map(corner => new Feature(new Point(corner))));
  map.getView().fit(source.getExtent()!);
  map.once('rendercomplete', () => target.remove());
}
