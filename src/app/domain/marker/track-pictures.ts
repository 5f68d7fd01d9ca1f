import { getModel } from './outlines';
import { statusLook } from '../status';

const INK = '#101a24';
const known = new Map<string, string>();

/** The address of a picture. Each is drawn only once. Its lower edge stands on the place. */
function picture(name: string, width: number, height: number, draw: () => string): string {
  let address = known.get(name);
  if (!address) {
    const size = `width='${width}' height='${height}' viewBox='0 0 ${width} ${height}'`;
    const svg = `<svg xmlns='http://www.w3.org/2000/svg' ${size}>${draw()}</svg>`;
    address = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(svg)}`;
    known.set(name, address);
  }
  return address;
}

/** A round head on a short tip. A white border separates it from other pins. */
const head = (middle: number, radius: number, color: string) => {
  const side = radius * 0.6;
  const neck = middle + radius * 0.8;
  const round = `M${middle - side} ${neck}A${radius} ${radius} 0 1 1 ${middle + side} ${neck}`;
  const rim = `stroke='#fff' stroke-width='1.5' stroke-linejoin='round' paint-order='stroke'`;
  return `<path d='${round}L${middle} ${middle + radius * 1.5}z' fill='${color}' ${rim}/>`;
};

/** Statuses of a moving vehicle. On a track, their points are close together. */
export const MOVING = ['Running', 'Working', 'Overspeed', 'Towed', 'Out_Of_Zone'];

/** The pin for a point of a track, with the colour and symbol of its status. */
export const pin = (status: string) => {
  const radius = MOVING.includes(status) ? 6 : 10;
  const middle = radius + 1;
  return picture(status, 2 * middle, Math.ceil(middle + radius * 1.5) + 1, () => {
    const { color, fill, line, width } = statusLook(status);
    const round = `stroke-linecap='round' stroke-linejoin='round'`;
    const shapes =
      (fill ? `<path d='${fill}' fill='#fff'/>` : '') +
      (line ? `<path d='${line}' fill='none' stroke='#fff' stroke-width='${width}' ${round}/>` : '');
    const scale = radius / 16;
    const corner = middle - 8 * scale;
    return `${head(middle, radius, color)}<g transform='translate(${corner} ${corner}) scale(${scale})'>${shapes}</g>`;
  });
};

/** The flags of a track: green at its start, chequered at its end. */
export const flag = (which: 'start' | 'end') =>
  picture(which, 46, 38, () => {
    const cloth = `<path d='M23 3h20l-4.500 6.500 4.500 6.500H23z' fill='${which === 'start' ? '#1eb15d' : '#fff'}' stroke='${INK}' stroke-width='1.500' stroke-linejoin='round'/>`;
    const squares = [0, 1, 2].flatMap(row =>
      [0, 1, 2, 3]
        .filter(column => (row + column) % 2 === 0)
        .map(column => `M${23.5 + column * 4} ${3.6 + row * 4}h4v4h-4z`),
    );
    const chequers = which === 'end' ? `<path d='${squares.join('')}' fill='${INK}'/>` : '';
    return `${cloth}${chequers}<path d='M23 2v34' stroke='${INK}' stroke-width='2.500' stroke-linecap='round'/>`;
  });

/** The marker that moves along the track in a playback. */
export const player = (workforce: boolean) =>
  picture(`player ${workforce}`, 40, 48, () => {
    const [shape, place] = workforce
      ? [statusLook('Working').fill, 'translate(8.8 8) scale(1.4)']
      : [getModel('CAR'), 'translate(8 7.5) scale(.0283)'];
    return `${head(20, 18, INK)}<path transform='${place}' d='${shape}' fill='#fff'/>`;
  });
