/*
 * Answers the calls that code makes on `CommonService` without showing anything, through spies
 * that a test can check or give other results.
 */
import type { Provider } from '@angular/core';
import { CommonService, type Question } from '../common.service';

/** Stands in for the spinner, the toasts and the questions, and remembers which were shown. */
export class FakeCommon implements Partial<Omit<CommonService, 'ask'>> {
  isLoading = false;
  presentLoader = vi.fn(async () => void (this.isLoading = true));
  dismissLoader = vi.fn(async () => void (this.isLoading = false));
  /**
   * `finally` takes the loader away whether the answer comes or fails, and the caller still gets
   * that value or error.
   */
  waitFor = <T>(answer: Promise<T>) => {
    void this.presentLoader();
    return answer.finally(() => this.dismissLoader());
  };
  presentToast = vi.fn(async (_key: string, _duration?: number, _about?: string) => {});
  askToWait = vi.fn(async (_key: string) => {});
  /**
   * Null unless the test gives another answer; `mayBeLost`, for one, takes null as a refusal to
   * leave.
   */
  ask = vi.fn(async (_question: Question): Promise<string | null> => null);
  presentAlert = vi.fn(async (_header: string, _message: string) => {});

  readonly provider: Provider = { provide: CommonService, useValue: this };
}
