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

/** A disc with the number of vehicles in a group. The number is part of the picture: OpenLayers draws texts above all
 * pictures of a layer. */
export function groupLook(count: number) {
  const text = arabicDigits(count, languageInitializer.directory === 'rtl');
  return once(`group ${text}`, () => new Style({ image: disc(text) }));
}

const SHEET_PX = 512;
const ROW = SHEET_PX / DISC_PX;
/** Many discs share one canvas: dozens may be new at once, and to create a canvas for each takes too long. */
let sheet: CanvasRenderingContext2D;
let discs = 0;

function disc(text: string) {
  const place = discs++ % ROW ** 2;
  if (!place) {
    const canvas = document.createElement('canvas');
    canvas.width = canvas.height = SHEET_PX * DENSITY;
    sheet = canvas.getContext('2d')!;
    sheet.scale(DENSITY, DENSITY);
    Object.assign(sheet, { font: '600 12px "IBM Plex Sans Arabic"', textAlign: 'center' });
  }
  const left = (place % ROW) * DISC_PX;
  const top = Math.floor(place / ROW) * DISC_PX;
  const x = left + DISC_PX / 2;
  const y = top + DISC_PX / 2;
  sheet.beginPath();
  sheet.arc(x, y, 15, 0, 2 * Math.PI);
  sheet.fillStyle = sheet.strokeStyle = INK;
  sheet.fill();
  sheet.stroke();
  sheet.fillStyle = WHITE;
  const { actualBoundingBoxAscent: above, actualBoundingBoxDescent: below } = sheet.measureText(text);
  sheet.fillText(text, x, Math.round(y + (above - below) / 2));
  const size = DISC_PX * DENSITY;
  return new Icon({
    img: sheet.canvas,
    scale: 1 / DENSITY,
    offset: [left * DENSITY, top * DENSITY],
    size: [size, size],
  });
}

export const lineLook = (color: string) =>
  once(`line ${color}`, () => new Style({ stroke: new Stroke({ color, width: 3 }) }));

/** The style of shapes until they get their zone's colour. */
export const SHAPE = new Style({
  fill: new Fill({ color: 'rgba(255, 255, 255, 0.5)' }),
  stroke: new Stroke({ color: 'green', width: 3 }),
});

/** An area in its zone's colour, which is thinner inside. */
export const areaLook = (color: string) =>
  once(`area ${color}`, () => {
    const full = new Fill({ color: `#${color}` });
    return new Style({
      fill: new Fill({ color: `#${color}50` }),
      stroke: new Stroke({ color: `#${color}`, width: 3 }),
      image: new CircleStyle({ radius: 5, fill: full }), // the point under the pointer while drawing
    });
  });
