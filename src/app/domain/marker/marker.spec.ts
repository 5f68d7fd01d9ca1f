import { getLiveTrackIcon, tipOf } from './marker';
import { getModel } from './outlines';
import { OUTLINES, SAME } from './outlines.gen';
import texts from './texts.json';

/** Reads the picture as a browser would. If it is damaged, the size is missing. */
function read(address: string) {
  const [head, text] = address.split(/,(.*)/s);
  expect(head).toBe('data:image/svg+xml;charset=utf-8');
  const svg = new DOMParser().parseFromString(decodeURIComponent(text), 'image/svg+xml').documentElement;
  const texts = [...svg.querySelectorAll('text')].map(line => line.textContent);
  const colors = [...svg.querySelectorAll('path, rect')].map(shape => shape.getAttribute('fill'));
  return { size: `${svg.getAttribute('width')} ${svg.getAttribute('height')}`, texts, colors };
}

test.each([
  ['the small pin', {}, { size: '8.4666mm 8.4666mm', texts: [], colors: ['#1eb15d'] }],
  [
    'the pin with a plate, which stays text',
    { label: `<b>&'"]]>\u0001\ud800 7` },
    { size: '24.714mm 15.481mm', texts: [`<b>&'"]]>   7`], colors: ['#1eb15d', '#1eb15d'] },
  ],
  [
    'a long name in two lines',
    { label: 'King Saud University Gate 3' },
    { size: '24.714mm 15.481mm', texts: ['King Saud', 'University Gate 3'], colors: ['#1eb15d', '#1eb15d'] },
  ],
  ['a worker', { workforce: true }, { size: '0.6in 0.6in', texts: [], colors: ['#1eb15d'] }],
  [
    'a worker with both names',
    { workforce: true, label: 'Ali@,@علي' },
    { size: '1in 1in', texts: ['Ali', 'علي'], colors: ['#1eb15d', '#1eb15d'] },
  ],
])('draws %s', (_, form, picture) => {
  expect(read(getLiveTrackIcon('#1eb15d', 'TRUCK', form))).toEqual(picture);
});

test.each([
  ['below a plate', { label: 'KHB 1207' }, { x: 38.3, y: 52.7 }],
  ['below a name', { label: 'Ali', workforce: true }, { x: 37.9, y: 61.2 }],
  ['at the middle of its foot, where it has no label', {}, undefined],
])('a marker stands on its tip: %s', (_, form, tip) => {
  expect(tipOf(getLiveTrackIcon('red', 'CAR', form))).toEqual(tip);
});

test('every type of asset that is drawn has a name', () => {
  const types = [...Object.keys(OUTLINES), ...Object.keys(SAME)].filter(type => type !== 'PERSON');
  expect(Object.keys(texts)).toEqual(expect.arrayContaining(types));
});

test('a type without a drawing is a car, and so is "AUTO"', () => {
  expect(getModel('CAR')).not.toBe(getModel('BUS'));
  for (const type of ['AUTO', 'SPACESHIP', 'constructor', '', undefined]) {
    expect(getModel(type)).toBe(getModel('CAR'));
    expect(getLiveTrackIcon('red', type)).toBe(getLiveTrackIcon('red', 'CAR'));
  }
});
