import { Injectable } from '@angular/core';
import { type Sound, wavFile } from './wav-file';

/** Enough for speech: five minutes make 19 MB. */
const SAMPLES_PER_SECOND = 16_000;
/** Shorter recordings are dropped: a press by mistake, or one that ended while the browser asked for the microphone. */
const SHORTEST_MS = 200;

@Injectable({ providedIn: 'root' })
export class Microphone {
  /**
   * Records until `stop` resolves, until the time is over, or until the microphone is unplugged. `started` is called
   * when it begins. Resolves to a WAV file, or null if it is too short; rejects if there is no microphone, or the user
   * does not allow it.
   */
  async record(stop: Promise<unknown>, longestMs: number, started: () => void): Promise<Blob | null> {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    const parts: Blob[] = [];
    let timer: ReturnType<typeof setTimeout> | undefined;
    try {
      const recorder = new MediaRecorder(stream);
      recorder.ondataavailable = ({ data }) => parts.push(data);
      const over = new Promise(resolve => (recorder.onstop = resolve));
      recorder.start();
      started();
      const since = performance.now();
      const late = new Promise(resolve => (timer = setTimeout(resolve, longestMs)));
      await Promise.race([stop, late, over]);
      recorder.stop();
      await over;
      if (performance.now() - since < SHORTEST_MS) return null;
    } finally {
      clearTimeout(timer);
      stream.getTracks().forEach(track => track.stop());
    }
    return asWav(new Blob(parts));
  }
}

/** Browsers record compressed sound, which not every listener can play. */
async function asWav(clip: Blob): Promise<Blob> {
  // the worker's file may be gone after an update of the app: then the page does the work
  return inWorker(await soundOf(clip)).catch(async () => wavFile(await soundOf(clip)));
}

async function soundOf(clip: Blob): Promise<Sound> {
  const reader = new OfflineAudioContext(2, 1, SAMPLES_PER_SECOND);
  const sound = await reader.decodeAudioData(await clip.arrayBuffer());
  const channels = Array.from({ length: sound.numberOfChannels }, (_, i) => sound.getChannelData(i));
  return { channels, samplesPerSecond: SAMPLES_PER_SECOND };
}

/** Hands the samples over to the worker without copying them: the page can't use them afterwards. */
function inWorker(sound: Sound): Promise<Blob> {
  const worker = new Worker(new URL('./wav.worker', import.meta.url), { type: 'module' });
  return new Promise<Blob>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<Blob>) => resolve(data);
    worker.onerror = reject;
    worker.postMessage(sound, { transfer: sound.channels.map(({ buffer }) => buffer) });
  }).finally(() => worker.terminate());
}
