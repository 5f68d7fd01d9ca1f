import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { Overlays } from './overlays';
import { AppPlatform } from './platform/platform';
import { Texts } from './texts';

const AT_ONCE_MS = 500;
/** A younger toast stays when the user goes to another page: it may be about that step, such as "Saved". */
const READ_MS = 1500;
const GAP_PX = 8;

/** Short messages that go by themselves. `CommonService` has them for screens. */
@Injectable({ providedIn: 'root' })
export class Toasts {
  private readonly platform = inject(AppPlatform);
  private readonly overlays = inject(Overlays);
  private readonly router = inject(Router);
  private readonly texts = inject(Texts);

  /** The toasts on the screen, with their boxes: the next toast's place follows from their heights. */
  private readonly shown = new Map<HTMLIonToastElement, HTMLElement>();
  private readonly sizes = new ResizeObserver(() => this.line());
  private waiting?: HTMLIonToastElement;
  private note?: HTMLElement;
  /** By their words: when each toast was last shown. */
  private readonly said = new Map<string, { at: number; toast?: HTMLIonToastElement }>();

  /**
   * `about` stands above the text, for example a plate. Several toasts stand beside each other, but a new one replaces
   * one with the same words, and one that `waits`, such as "please wait". The same words at the same moment are shown
   * once. A change of page closes the toast.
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
    // on Escape or a phone's back button Ionic closes the last overlay in the document: put the toast before the others
    toast.parentElement?.querySelector(':scope > :not(ion-toast)')?.before(toast);
    await toast.present();
    return toast;
  }

  /** Shows the message without Ionic, which could not be loaded: the connection was lost before that. */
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
