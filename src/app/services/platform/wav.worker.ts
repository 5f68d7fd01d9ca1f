import { wav } from '../../domain/wav';

export interface Sound {
  channels: readonly Float32Array[];
  samplesPerSecond: number;
}

addEventListener('message', ({ data: { channels, samplesPerSecond } }: MessageEvent<Sound>) => {
  postMessage(new Blob([wav(channels, samplesPerSecond)], { type: 'audio/wav' }));
});
