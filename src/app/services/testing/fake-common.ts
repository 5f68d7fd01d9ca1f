import type { Provider } from '@angular/core';
import { CommonService, type Question } from '../common.service';

/** Stands in for the spinner, the toasts and the questions: notes them, and answers each question as a test wants. */
export class FakeCommon implements Partial<Pick<CommonService, keyof CommonService>> {
  isLoading = false;
  presentLoader = vi.fn(async () => void (this.isLoading = true));
  dismissLoader = vi.fn(async () => void (this.isLoading = false));
  waitFor = <T>(answer: Promise<T>) => {
    void this.presentLoader();
    return answer.finally(() => this.dismissLoader());
  };
  presentToast = vi.fn(async (_key: string, _duration?: number, _about?: string) => {});
  presentAlert = vi.fn(async (_header: string, _message: string) => {});

  answer: string | null = null;
  readonly asked: Question[] = [];
  ask = async <Answer extends string>(question: Question<Answer>) => {
    this.asked.push(question);
    return this.answer as Answer | null;
  };

  readonly provider: Provider = { provide: CommonService, useValue: this };
}
