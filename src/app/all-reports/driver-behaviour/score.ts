/** The whole number that a score begins with; none where there is none. */
export function wholeScore(score: unknown): number | null {
  const [whole] = /^\s*[+-]?\d+/.exec(String(score ?? '')) ?? [];
  return whole === undefined ? null : Number(whole);
}
