/**
 * Builds a 16-bit stereo file in memory. The samples are interleaved first, because the header
 * needs their length in bytes, and are then copied in behind it.
 */
const HEAD_BYTES = 44;

/** Writes sound as a stereo WAV file. A single channel is used for both sides. Samples are between -1 and 1. */
export function wav(channels: readonly Float32Array[], samplesPerSecond: number): ArrayBuffer {
  const [left, right = left] = channels;
  const sound = new Int16Array(left.length * 2);
  // Without the limits, a sample above 1 would wrap round to a negative number in the 16-bit
  // array.
  const level = (sample: number) => Math.max(-1, Math.min(1, sample)) * 0x7fff;
  for (let i = 0; i < left.length; i++) {
    sound[2 * i] = level(left[i]);
    sound[2 * i + 1] = level(right[i]);
  }
  const file = new ArrayBuffer(HEAD_BYTES + sound.byteLength);
  const head = new DataView(file);
  const word = (at: number, text: string) => [...text].forEach((sign, i) => head.setUint8(at + i, sign.charCodeAt(0)));
  word(0, 'RIFF');
  head.setUint32(4, file.byteLength - 8, true);
  word(8, 'WAVEfmt ');
  head.setUint32(16, 16, true);
  head.setUint16(20, 1, true); // not compressed
  head.setUint16(22, 2, true);
  head.setUint32(24, samplesPerSecond, true);
  // Bytes per second: two sides of two bytes each, so 16,000 samples make 64,000.
  head.setUint32(28, samplesPerSecond * 4, true);
  head.setUint16(32, 4, true);
  head.setUint16(34, 16, true);
  word(36, 'data');
  head.setUint32(40, sound.byteLength, true);
  new Int16Array(file, HEAD_BYTES).set(sound);
  return file;
}
