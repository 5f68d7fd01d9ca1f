import { ErrorHandler, inject, Injectable, Injector } from '@angular/core';
import { CommonService } from '../common.service';
import { Texts } from '../texts';

/** Firefox breaks off what is still loading as soon as the page is to be left. */
const LEAVING_MS = 1000;

/** Whether a file of the app did not come: a new version was put up, or there is no network. */
const isGone = (error: unknown) =>
  error instanceof Event ? error.target instanceof Worker : /imported module|module script failed/i.test(String(error));

/** The last stop of every error. A screen, or a worker, whose file is gone says so. */
@Injectable()
export class Errors implements ErrorHandler {
  /** Asked late: a service that fails to start ends up here too. */
  private readonly injector = inject(Injector);
  private asking = false;
  private leftAt = -Infinity;

  constructor() {
    addEventListener('beforeunload', ({ timeStamp }) => (this.leftAt = timeStamp));
  }

  async handleError(error: unknown) {
    console.error('Uncaught', error); // the browser tests look for this word
    if (this.asking || !isGone(error) || performance.now() - this.leftAt < LEAVING_MS) return;
    this.asking = true;
    const { t } = this.injector.get(Texts);
    const message = t('This screen could not be loaded.');
    const question = this.injector.get(CommonService).ask({ message, buttons: ['Cancel', 'Load again'] });
    const answer = await question.catch(() => null); // without a line, the question does not come either
    if (answer === 'Load again') location.reload();
    this.asking = false;
  }
}
