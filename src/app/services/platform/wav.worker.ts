import { wav } from '../../domain/wav';

export interface Sound {
  channels: readonly Float32Array[];
  samplesPerSecond: number;
}

addEventListener('message', ({ data: { channels, samplesPerSecond } }: MessageEvent<Sound>) => {
  const file = wav(channels, samplesPerSecond);
  postMessage(file, { transfer: [file] });
});
