import { inject, Injectable } from '@angular/core';
import type { CanDeactivateFn } from '@angular/router';
import { uncoverPage } from './covers';

interface PageForm {
  mayLeave: () => Promise<boolean>;
  reset: () => void;
}

/** Forms that stand in a page: with it, what is entered into them would be lost. */
@Injectable({ providedIn: 'root' })
export class PageForms {
  private readonly forms = new Set<PageForm>();

  /** Answers how to take it out again. */
  add(form: PageForm) {
    this.forms.add(form);
    return () => this.forms.delete(form);
  }

  /** Whether the page may be left. Then nothing is left in its forms, or one would be asked again. */
  async mayLeave() {
    for (const form of this.forms) {
      if (!(await form.mayLeave())) return false;
      form.reset();
    }
    return true;
  }
}

export const mayLeavePage: CanDeactivateFn<unknown> = async () => {
  const forms = inject(PageForms);
  return (await uncoverPage()) && forms.mayLeave();
};
