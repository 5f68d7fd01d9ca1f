import { createEnvironmentInjector, EnvironmentInjector, inject, Injectable } from '@angular/core';

/** The widget kit's alerts, spinners, dialogs and toasts. The first screen doesn't wait for them: they come after it. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly root = inject(EnvironmentInjector);
  private kit?: ReturnType<Overlays['fetch']>;

  /** Asks again after a failure. */
  load = () =>
    (this.kit ??= this.fetch().catch(error => {
      this.kit = undefined;
      return Promise.reject(error);
    }));

  private async fetch() {
    const kit = await import('./overlay-kit');
    const injector = createEnvironmentInjector([kit.AngularDelegate, kit.ModalController], this.root);
    return {
      alerts: injector.get(kit.AlertController),
      dialogs: injector.get(kit.ModalController),
      spinners: injector.get(kit.LoadingController),
      toasts: injector.get(kit.ToastController),
    };
  }
}
