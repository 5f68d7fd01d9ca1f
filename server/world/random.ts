/** A number that is always the same for the same text. */
export function seedOf(text: string): number {
  let seed = 2166136261;
  for (let i = 0; i < text.length; i++) seed = Math.imul(seed ^ text.charCodeAt(i), 16777619);
  return seed >>> 0;
}

/** A number from 0 to 1 that is always the same for the same arguments. */
export function chance(seed: number, ...more: number[]): number {
  let mix = seed | 0;
  for (const part of more) mix = Math.imul(mix ^ (part + 0x9e3779b9), 0x85ebca6b) ^ (mix >>> 13);
  return scramble(mix);
}

/** Returns a function that gives such numbers, one after the other. */
export function dice(seed: number): () => number {
  let state = seed | 0;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    return scramble(state);
  };
}

function scramble(value: number): number {
  let t = Math.imul(value ^ (value >>> 15), 1 | value);
  t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
  return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
}

export const pick = <T>(list: readonly T[], share: number): T =>
  list[Math.min(Math.floor(share * list.length), list.length - 1)];
