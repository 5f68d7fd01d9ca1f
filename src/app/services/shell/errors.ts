import { ErrorHandler, inject, Injectable, Injector } from '@angular/core';
import { CommonService } from '../common.service';
import { Texts } from '../texts';

/** Firefox stops loading files as soon as the page is being left: that is no error. */
const LEAVING_MS = 1000;

/**
 * Whether a file of the app could not be loaded: after an update of the app, or without a network. For a part of a
 * screen that comes by `@defer`, Angular only tells the number NG0750.
 */
const isGone = (error: unknown) =>
  error instanceof Event
    ? error.target instanceof Worker
    : /imported module|module script failed|NG0750/i.test(String(error));

/** Gets every error that nobody caught. If a screen's file can't be loaded, the user can load the page again. */
@Injectable()
export class Errors implements ErrorHandler {
  /** Services are injected when they are needed: errors while they start arrive here, too. */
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
    const answer = await question.catch(() => null); // without a network, the question can't be loaded either
    if (answer === 'Load again') location.reload();
    this.asking = false;
  }
}
