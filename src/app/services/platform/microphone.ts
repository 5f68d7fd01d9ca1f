import { Injectable } from '@angular/core';
import type { Sound } from './wav.worker';

/** Enough for speech: five minutes make 19 MB. */
const SAMPLES_PER_SECOND = 16_000;

@Injectable({ providedIn: 'root' })
export class Microphone {
  /**
   * Records until `stop` says whether to keep it, or until the time is over. Answers a WAV file, or null for what is not
   * kept. Fails where there is no microphone, and where the user lends none.
   */
  async record(stop: Promise<boolean>, longestMs: number): Promise<Blob | null> {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    const parts: Blob[] = [];
    let timer: ReturnType<typeof setTimeout> | undefined;
    try {
      const recorder = new MediaRecorder(stream);
      recorder.ondataavailable = ({ data }) => parts.push(data);
      const over = new Promise(resolve => (recorder.onstop = resolve));
      recorder.start();
      const late = new Promise<boolean>(resolve => (timer = setTimeout(resolve, longestMs, true)));
      const keep = await Promise.race([stop, late]);
      recorder.stop();
      await over;
      if (!keep) return null;
    } finally {
      clearTimeout(timer);
      stream.getTracks().forEach(track => track.stop());
    }
    return asWav(new Blob(parts));
  }
}

/** Browsers record compressed sound, which not every listener can play. */
async function asWav(clip: Blob): Promise<Blob> {
  const reader = new OfflineAudioContext(2, 1, SAMPLES_PER_SECOND);
  const sound = await reader.decodeAudioData(await clip.arrayBuffer());
  const channels = Array.from({ length: sound.numberOfChannels }, (_, i) => sound.getChannelData(i).slice());
  const worker = new Worker(new URL('./wav.worker', import.meta.url), { type: 'module' });
  return new Promise<ArrayBuffer>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<ArrayBuffer>) => resolve(data);
    worker.onerror = reject;
    const job: Sound = { channels, samplesPerSecond: SAMPLES_PER_SECOND };
    worker.postMessage(job, { transfer: channels.map(({ buffer }) => buffer) });
  })
    .finally(() => worker.terminate())
    .then(file => new Blob([file], { type: 'audio/wav' }));
}
