import { ElementRef, inject, Injectable, InputSignal, signal, Type } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { closedByBack } from './covers';
import { Overlays } from './overlays';

type Inputs<C> = {
  [K in keyof C as C[K] extends InputSignal<infer _> ? K : never]?: C[K] extends InputSignal<infer V> ? V : never;
};

/** Closes the dialog that contains the host, with an answer. That need not be the topmost dialog. */
export function dialogCloser() {
  const host: HTMLElement = inject(ElementRef).nativeElement;
  return (answer?: unknown) => host.closest('ion-modal')?.dismiss(answer);
}

@Injectable({ providedIn: 'root' })
export class Dialogs {
  private readonly overlays = inject(Overlays);
  private readonly router = inject(Router);
  private opening = false;
  /** The dialog that is still sliding in. `arrival` resolves when it is there. */
  private arriving?: HTMLElement;
  private arrival?: Promise<unknown>;
  private giveUp = () => {};
  /** Whether a dialog was asked for and is still being loaded. */
  readonly coming = signal(false);

  constructor() {
    this.router.events.subscribe(event => {
      if (event instanceof NavigationStart) this.moveOn();
    });
  }

  /** Gives up a dialog that is not there yet, because the user has gone to another page or tab. */
  moveOn() {
    this.giveUp();
  }

  /**
   * Opens a dialog, which is loaded when it is first needed. Resolves once the dialog has closed, in whatever way.
   * After a double click, only one opens: the second call resolves at once. The browser's back button closes the dialog
   * and leaves the page behind it open.
   */
  async open<C>(
    load: () => Promise<{ default: Type<C> }>,
    inputs: Inputs<C> = {},
    cssClass = 'dialog',
  ): Promise<unknown> {
    // no double click if the focus is in the dialog that still slides in: one of its buttons opens the next dialog
    if (this.arriving?.contains(document.activeElement)) await this.arrival;
    if (this.opening) return undefined;
    this.opening = true;
    const arrival = this.present(load, inputs, cssClass).finally(() => {
      this.opening = false;
      this.arriving = undefined;
    });
    this.arrival = arrival;
    const opened = await arrival;
    if (!opened) return undefined;
    const { dialog, closing, closed } = opened;
    // only what is behind the dialog becomes inert: a question may have opened over it meanwhile
    const all = [...document.querySelectorAll<HTMLElement>('ion-app > *')];
    const behind = all.slice(0, all.indexOf(dialog)).filter(e => !e.inert);
    behind.forEach(e => (e.inert = true));
    await closing;
    behind.forEach(e => (e.inert = false));
    return (await closed).data;
  }

  private async present<C>(load: () => Promise<{ default: Type<C> }>, componentProps: Inputs<C>, cssClass: string) {
    let hasLeft = false;
    const left = new Promise<null>(resolve => {
      this.giveUp = () => {
        hasLeft = true;
        resolve(null);
      };
    });
    this.coming.set(true);
    const fetched = await Promise.race([Promise.all([load(), this.overlays.load()]), left]).finally(() =>
      this.coming.set(false),
    );
    if (!fetched) return null;
    const [{ default: component }, { dialogs }] = fetched;
    // Ionic's own focus trap takes the keyboard away from lists and filters that open outside of the dialog's element,
    // and leaves the page hidden from screen readers when a spinner fades together with the dialog
    const dialog = await dialogs.create({ component, componentProps, cssClass, focusTrap: false });
    if (hasLeft) {
      dialog.remove();
      return null;
    }
    this.arriving = dialog;
    // before `present()`: the user may close the dialog while it still slides in
    const closing = dialog.onWillDismiss();
    const closed = dialog.onDidDismiss();
    void closing.then(closedByBack(this.router, () => dialog.dismiss()));
    await dialog.present();
    // Ionic's tabindex of -1 takes all fields of the dialog out of the Tab order: after the last one, the Tab key would
    // not come back to the first
    dialog.removeAttribute('tabindex');
    // Ionic gives the dialog no name, so screen readers get its heading
    const frame = dialog.shadowRoot?.querySelector<HTMLElement>('[role=dialog]');
    if (!frame?.ariaLabel)
      frame?.setAttribute('aria-label', dialog.querySelector('h2')?.innerText.replace(/\s+/g, ' ') ?? '');
    if (!dialog.querySelector(':focus')) frame?.focus(); // so that a screen reader reads it out
    return { dialog, closing, closed };
  }
}
