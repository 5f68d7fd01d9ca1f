import { createEnvironmentInjector, EnvironmentInjector, inject, Injectable } from '@angular/core';

/** Ionic's alerts, spinners, dialogs and toasts. The first screen doesn't wait for them: they come after it. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly root = inject(EnvironmentInjector);
  private ionic?: ReturnType<Overlays['fetch']>;

  /** Asks again after a failure. */
  load = () =>
    (this.ionic ??= this.fetch().catch(error => {
      this.ionic = undefined;
      return Promise.reject(error);
    }));

  private async fetch() {
    const ionic = await import('./ionic-overlays');
    const injector = createEnvironmentInjector([ionic.AngularDelegate, ionic.ModalController], this.root);
    return {
      alerts: injector.get(ionic.AlertController),
      dialogs: injector.get(ionic.ModalController),
      spinners: injector.get(ionic.LoadingController),
      toasts: injector.get(ionic.ToastController),
    };
  }
}
