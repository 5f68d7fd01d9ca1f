/** The whole number at the start of a score such as "87 %", or null. */
export function wholeScore(score: unknown): number | null {
  const [whole] = /^\s*[+-]?\d+/.exec(String(score ?? '')) ?? [];
  return whole === undefined ? null : Number(whole);
}
