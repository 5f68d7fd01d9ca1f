import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { clock } from '../../domain/time';
import { CommonService } from '../../services/common.service';
import { Microphone } from '../../services/platform/microphone';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whileShown } from '../../services/while-shown';
import type { AnswerDraft } from './draft';

const LONGEST_NOTE_MS = 5 * 60_000;

/** The field for an answer, with buttons to add files and to record a voice note. What could not be sent stays here. */
@Component({
  selector: 'app-composer',
  imports: [DigitsPipe, Icon, TextPipe],
  templateUrl: './composer.html',
  styleUrl: './composer.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Composer {
  private readonly common = inject(CommonService);
  private readonly microphone = inject(Microphone);

  readonly draft = input.required<AnswerDraft>();
  /** Sends an answer. Resolves to whether it was sent. */
  readonly send = input.required<(text: string, files: readonly File[]) => Promise<boolean>>();
  readonly microphoneFails = input.required<string>();

  protected readonly ready = computed(() => {
    const { text, files, sending } = this.draft();
    return !sending() && !!(text().trim() || files().length);
  });
  protected readonly seconds = signal(0);
  protected readonly clock = clock;
  protected readonly recording = signal(false);
  private finish: (send: boolean) => void = () => undefined;

  constructor() {
    // whoever leaves the page while recording finds the note here later, to send or discard it
    whileShown(() => () => this.finish(false));
  }

  protected getFile(chosen: HTMLInputElement) {
    this.draft().files.update(files => [...files, ...(chosen.files ?? [])]);
    chosen.value = ''; // so that the same file can be chosen again
  }
  protected delete(index: number) {
    this.draft().files.update(files => files.filter((_, i) => i !== index));
  }

  protected async sendReplyMsg() {
    if (!this.ready()) return;
    const draft = this.draft();
    const text = draft.text();
    const files = draft.files();
    if (!(await this.deliver(text.trim(), files))) return;
    // what the user has typed or added meanwhile stays for the next answer
    draft.text.update(now => (now === text ? '' : now));
    draft.files.update(now => now.filter(file => !files.includes(file)));
  }

  protected async initiateRecording() {
    if (this.recording()) return;
    this.recording.set(true);
    this.seconds.set(0);
    let timer: ReturnType<typeof setInterval> | undefined;
    const started = () => (timer = setInterval(() => this.seconds.update(n => n + 1), 1000));
    const stop = new Promise<boolean>(resolve => (this.finish = resolve));
    const clip = await this.microphone.record(stop, LONGEST_NOTE_MS, started).catch((error: unknown) => {
      console.error(error);
      void this.common.presentToast(this.microphoneFails());
      return null;
    });
    clearInterval(timer);
    this.recording.set(false);
    if (!clip) return;
    this.draft().note.set(new File([clip], 'voice-note.wav', { type: clip.type }));
    // a note that has become too long, perhaps because it was forgotten, waits like one that was left
    if (await Promise.race([stop, false])) await this.sendAudioMsg();
  }
  protected stopRecording = () => this.finish(true);

  /** Sends the voice note without the text and files, which stay for an answer of their own. */
  protected async sendAudioMsg() {
    const { note } = this.draft();
    const file = note();
    if (file && (await this.deliver('', [file]))) note.set(null);
  }

  private async deliver(text: string, files: readonly File[]): Promise<boolean> {
    const { sending } = this.draft();
    if (sending()) return false;
    sending.set(true);
    return this.send()(text, files).finally(() => sending.set(false));
  }
}
