/*
 * Reads a small generated file back byte by byte to check its header and samples.
 */
import { wav } from './wav';

test('sound of one channel is written for both sides, and never louder than a file can hold', () => {
  const file = new DataView(wav([Float32Array.of(0, 0.5, -2)], 16_000));
  const text = (at: number) => String.fromCharCode(...[0, 1, 2, 3].map(i => file.getUint8(at + i)));
  expect({
    riff: text(0),
    wave: text(8),
    data: text(36),
  }).toEqual({
    riff: 'RIFF',
    wave: 'WAVE',
    data: 'data',
  });
  // Three samples on two sides at two bytes each make 12 bytes. With the 44 of the header that is
  // 56, less the first 8.
  expect({
    size: file.getUint32(4, true),
    rate: file.getUint32(24, true),
    dataSize: file.getUint32(40, true),
  }).toEqual({
    size: 48,
    rate: 16_000,
    dataSize: 12,
  });
  // 0.5 × 32767 is 16383.5 and loses its fraction; -2 is limited to -1.
  const samples = Array.from({ length: 6 }, (_, i) => file.getInt16(44 + 2 * i, true));
  expect(samples).toEqual([0, 0, 16383, 16383, -32767, -32767]);
});
