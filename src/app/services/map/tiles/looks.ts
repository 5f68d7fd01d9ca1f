import CircleStyle from 'ol/style/Circle';
import Fill from 'ol/style/Fill';
import Icon from 'ol/style/Icon';
import Stroke from 'ol/style/Stroke';
import Style from 'ol/style/Style';
import { languageInitializer } from '../../../../environments/environment';
import { arabicDigits } from '../../../domain/text';
import { DENSITY } from './pictures';

const INK = '#32384b';
const WHITE = '#fff';
const DISC_PX = 32;

const known = new Map<string, Style>();
const once = (key: string, make: () => Style) => known.get(key) ?? known.set(key, make()).get(key)!;

/** How many stand together. One picture, for the library would write its texts above all pictures of the layer. */
export function groupLook(count: number) {
  const text = arabicDigits(count, languageInitializer.directory === 'rtl');
  return once(`group ${text}`, () => new Style({ image: new Icon({ img: disc(text), scale: 1 / DENSITY }) }));
}

function disc(text: string) {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = DISC_PX * DENSITY;
  const context = canvas.getContext('2d')!;
  context.scale(DENSITY, DENSITY);
  context.translate(DISC_PX / 2, DISC_PX / 2);
  context.arc(0, 0, 15, 0, 2 * Math.PI);
  context.fillStyle = context.strokeStyle = INK;
  context.fill();
  context.stroke();
  context.font = '10px sans-serif';
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillStyle = context.strokeStyle = WHITE;
  context.lineJoin = 'round';
  context.strokeText(text, 0, 0.5);
  context.fillText(text, 0, 0.5);
  return canvas;
}

export const lineLook = (color: string) =>
  once(`line ${color}`, () => new Style({ stroke: new Stroke({ color, width: 3 }) }));

/** A shape that was just drawn. */
export const SHAPE = new Style({
  fill: new Fill({ color: 'rgba(255, 255, 255, 0.5)' }),
  stroke: new Stroke({ color: 'green', width: 3 }),
});

/** An area in its zone's colour: an outline, and the same colour thinly inside. */
export const areaLook = (color: string) =>
  once(`area ${color}`, () => {
    const full = new Fill({ color: `#${color}` });
    return new Style({
      fill: new Fill({ color: `#${color}50` }),
      stroke: new Stroke({ color: `#${color}`, width: 3 }),
      image: new CircleStyle({ radius: 5, fill: full }), // the point under the pointer while drawing
    });
  });
