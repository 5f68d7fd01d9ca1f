import { inject, Injectable } from '@angular/core';
import { Overlays } from './overlays';
import { Texts } from './texts';

const LONGEST_WAIT_MS = 200_000;

/** The one spinner over the whole app. `CommonService` has it for screens. */
@Injectable({ providedIn: 'root' })
export class Spinner {
  private readonly texts = inject(Texts);
  private readonly overlays = inject(Overlays);

  private loader?: Promise<HTMLIonLoadingElement | undefined>;
  private longestWait?: ReturnType<typeof setTimeout>;
  /** How many answers it waits for. */
  private awaited = 0;
  shown = false;

  async present() {
    if (this.shown) return;
    this.shown = true;
    this.longestWait = setTimeout(() => void this.end(), LONGEST_WAIT_MS);
    this.loader = this.showLoading(0);
    await this.loader;
  }

  /** Takes it away, unless an answer is still awaited. */
  async dismiss() {
    if (!this.awaited) await this.end();
  }

  waitFor<T>(answer: Promise<T>): Promise<T> {
    this.awaited++;
    void this.present();
    return answer.finally(() => {
      this.awaited--;
      return this.dismiss();
    });
  }

  /** Takes it away at once. One that is still on its way goes as soon as it is there. */
  async end() {
    clearTimeout(this.longestWait);
    this.shown = false;
    const loader = this.loader;
    this.loader = undefined;
    await (await loader)?.dismiss();
  }

  async showLoading(duration: number) {
    const message = this.texts.t('Please Wait!');
    const overlays = await this.overlays.load().catch(() => null);
    if (!overlays) return undefined; // Ionic could not be loaded without a connection: the awaited call will say so
    const loader = await overlays.spinners.create({ spinner: 'circles', message, duration });
    await loader.present();
    return loader;
  }

  async dismissLoading() {
    const overlays = await this.overlays.load().catch(() => null);
    await overlays?.spinners.dismiss().catch(() => false);
  }
}
