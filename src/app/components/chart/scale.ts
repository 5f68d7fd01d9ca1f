/** The values of a scale from 0 to `max` or a little more, in about `parts` round steps. */
export function scale(max: number, parts: number): number[] {
  if (!(max > 0)) return [0, 1];
  const rough = max / parts;
  const size = 10 ** Math.floor(Math.log10(rough));
  const lead = rough / size;
  const step = Math.max(1, (lead < 1.5 ? 1 : lead < 2.5 ? 2 : lead < 4 ? 3 : lead < 7 ? 5 : 10) * size);
  return Array.from({ length: Math.ceil(max / step) + 1 }, (_, i) => i * step);
}
