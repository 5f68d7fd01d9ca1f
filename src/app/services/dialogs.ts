import { inject, Injectable, InputSignal, Type } from '@angular/core';
import { ModalController } from '@ionic/angular';

type Inputs<C> = {
  [K in keyof C as C[K] extends InputSignal<any> ? K : never]?: C[K] extends InputSignal<infer V> ? V : never;
};

@Injectable({ providedIn: 'root' })
export class Dialogs {
  private readonly modals = inject(ModalController);

  /** Loads a dialog on first use, opens it, and answers once it has closed, whatever closed it. */
  async open<C>(
    load: () => Promise<{ default: Type<C> }>,
    inputs: Inputs<C> = {},
    cssClass = 'dialog',
  ): Promise<unknown> {
    const { default: component } = await load();
    // Ionic's own focus trap takes the keyboard away from lists and filters that the desktop kit hangs into the body
    const dialog = await this.modals.create({
      component,
      componentProps: inputs,
      cssClass: ['ion-disable-focus-trap', cssClass],
    });
    await dialog.present();
    const behind = [...document.querySelectorAll<HTMLElement>('ion-app > :not([inert])')].filter(e => e !== dialog);
    behind.forEach(e => (e.inert = true));
    await dialog.onWillDismiss();
    behind.forEach(e => (e.inert = false));
    return (await dialog.onDidDismiss()).data;
  }
}
