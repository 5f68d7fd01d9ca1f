/** A line of a tooltip: plain texts, texts in an array of their own for bold type, and dots in a colour. */
export type Words = readonly (string | readonly [string] | { color: string })[];

interface Point {
  seriesName: string;
  name: string;
  value: number | null;
  color: string;
}

function element(line: Words) {
  const row = document.createElement('div');
  for (const part of line) {
    if (typeof part === 'string') row.append(part, ' ');
    else if ('color' in part) {
      const spot = document.createElement('span');
      spot.style.cssText = `display:inline-block;inline-size:8px;block-size:8px;border-radius:2px;margin-inline-end:6px;background:${part.color}`;
      row.append(spot);
    } else {
      const strong = document.createElement('b');
      strong.dir = 'auto';
      strong.append(part[0]);
      row.append(strong, ' ');
    }
  }
  return row;
}

/** Makes a tooltip from elements, not from a string: a name in it can't become markup. */
export const tooltip = (dir: string, tell: (points: Point[]) => readonly Words[]) => ({
  trigger: 'axis',
  confine: true,
  borderColor: '#dfe5ea',
  padding: [8, 12],
  extraCssText: 'border-radius:10px;box-shadow:var(--e2)',
  textStyle: { fontFamily: 'IBM Plex Sans Arabic', fontSize: 12, color: '#101a24' },
  formatter: (points: Point[]) => {
    const box = document.createElement('div');
    box.dir = dir;
    box.append(...tell(points).map(element));
    return box;
  },
});
