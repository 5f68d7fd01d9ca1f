/*
 * Packs channels of samples into a Blob of type `audio/wav`.
 */
import { wav } from '../../domain/wav';

export interface Sound {
  channels: readonly Float32Array[];
  samplesPerSecond: number;
}

export const wavFile = ({ channels, samplesPerSecond }: Sound) =>
  new Blob([wav(channels, samplesPerSecond)], { type: 'audio/wav' });
