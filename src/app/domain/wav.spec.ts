import { wav } from './wav';

test('sound of one channel is written for both sides, and never louder than a file can hold', () => {
  const file = new DataView(wav([Float32Array.of(0, 0.5, -2)], 16_000));
  const text = (at: number) => String.fromCharCode(...[0, 1, 2, 3].map(i => file.getUint8(at + i)));
  expect([text(0), text(8), text(36)]).toEqual(['RIFF', 'WAVE', 'data']);
  expect([file.getUint32(4, true), file.getUint32(24, true), file.getUint32(40, true)]).toEqual([48, 16_000, 12]);
  const samples = Array.from({ length: 6 }, (_, i) => file.getInt16(44 + 2 * i, true));
  expect(samples).toEqual([0, 0, 16383, 16383, -32767, -32767]);
});
