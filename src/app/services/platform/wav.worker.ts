/*
 * Answers each `Sound` it is sent with its WAV Blob.
 */
import { type Sound, wavFile } from './wav-file';

addEventListener('message', ({ data }: MessageEvent<Sound>) => postMessage(wavFile(data)));
