/** Rounds a number between 1 and 10 to 1, 2, 3, 5 or 10. */
function rounded(value: number) {
  if (value < 1.5) return 1;
  if (value < 2.5) return 2;
  if (value < 4) return 3;
  return value < 7 ? 5 : 10;
}

/** The values of a scale from 0 to `max` or a little more, in about `parts` round steps. */
export function scale(max: number, parts: number): number[] {
  if (!(max > 0)) return [0, 1];
  const rough = max / parts;
  const size = 10 ** Math.floor(Math.log10(rough));
  const step = Math.max(1, rounded(rough / size) * size);
  return Array.from({ length: Math.ceil(max / step) + 1 }, (_, i) => i * step);
}
