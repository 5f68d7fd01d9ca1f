import { ErrorHandler, inject, Injectable, Injector } from '@angular/core';
import { AlertController } from '@ionic/angular';

/** The last stop of every error: a screen whose file is gone (a new version was put up, or no network) says so. */
@Injectable()
export class Errors implements ErrorHandler {
  private readonly injector = inject(Injector);
  async handleError(error: unknown) {
    console.error(error);
    if (!/imported module|module script failed/i.test(String(error))) return;
    const alert = await this.injector
      .get(AlertController)
      .create({
        message: 'This screen could not be loaded.',
        buttons: [{ text: 'Load again', handler: () => location.reload() }],
      });
    await alert.present();
  }
}
