import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { Overlays } from './overlays';
import { AppPlatform } from './platform/platform';
import { Texts } from './texts';

const AT_ONCE_MS = 500;
/** What has just been told may be about the move itself. */
const READ_MS = 1500;
const GAP_PX = 8;

/** Short messages that go by themselves. `CommonService` has them for screens. */
@Injectable({ providedIn: 'root' })
export class Toasts {
  private readonly platform = inject(AppPlatform);
  private readonly overlays = inject(Overlays);
  private readonly router = inject(Router);
  private readonly texts = inject(Texts);

  /** Those on the screen with their boxes: each stands beside the one before, however many lines that has. */
  private readonly shown = new Map<HTMLIonToastElement, HTMLElement>();
  private readonly sizes = new ResizeObserver(() => this.line());
  private waiting?: HTMLIonToastElement;
  private note?: HTMLElement;
  /** What was said last in the same words, and when. */
  private readonly said = new Map<string, { at: number; toast?: HTMLIonToastElement }>();

  /**
   * `about` stands above it, for example a plate. One that comes while others are there stands beside them, but takes
   * the place of one with the same words, and of one that `waits` for something to tell. The same words at once are said
   * once. Who moves on to another page leaves it behind.
   */
  async present(key: string, duration = 4000, about?: string, waits = false): Promise<HTMLIonToastElement | void> {
    const words = [about, key].join();
    const at = Date.now();
    const earlier = this.said.get(words);
    if (!key || at - (earlier?.at ?? 0) < AT_ONCE_MS) return;
    this.said.set(words, { at });
    const { phone } = this.platform;
    const overlays = await this.overlays.load().catch(() => null);
    if (!overlays) return this.noted(about, key, duration);
    const toast = await overlays.toasts.create({
      header: about,
      message: this.texts.t(key),
      duration,
      position: phone ? 'top' : 'bottom', // a phone's buttons are below
      cssClass: phone ? 'on-header' : '',
    });
    const box = toast.shadowRoot!.querySelector<HTMLElement>('[part=wrapper]')!;
    for (const old of [earlier?.toast, this.waiting]) {
      if (old) this.shown.delete(old);
      void old?.dismiss();
    }
    this.said.set(words, { at, toast });
    this.waiting = waits ? toast : undefined;
    this.shown.set(toast, box);
    this.line();
    this.sizes.observe(box);
    const shown = Date.now();
    const moves = this.router.events.subscribe(event => {
      if (event instanceof NavigationStart && Date.now() - shown > READ_MS) void toast.dismiss();
    });
    void toast.onDidDismiss().then(() => {
      moves.unsubscribe();
      this.sizes.unobserve(box);
      this.shown.delete(toast);
      if (this.said.get(words)?.toast === toast) this.said.delete(words);
      this.line();
    });
    // Escape and a phone's back button close what stands last in the page: a toast must not be that
    toast.parentElement?.querySelector(':scope > :not(ion-toast)')?.before(toast);
    await toast.present();
    return toast;
  }

  /** Says it without Ionic, which could not be fetched: the line was gone before the page was whole. */
  private noted(about: string | undefined, key: string, duration: number) {
    this.note?.remove();
    const note = document.createElement('p');
    note.className = this.platform.phone ? 'bare-toast on-header' : 'bare-toast';
    note.role = 'alert';
    note.textContent = [about, this.texts.t(key)].filter(Boolean).join(': ');
    document.body.append(note);
    this.note = note;
    setTimeout(() => note.remove(), duration);
  }

  private line() {
    let beside = 0;
    for (const [toast, box] of this.shown) {
      toast.style.setProperty('--beside', `${beside}px`);
      beside += box.offsetHeight + GAP_PX;
    }
  }
}
