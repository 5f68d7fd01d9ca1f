import { inject, Injectable } from '@angular/core';
import type { CanDeactivateFn } from '@angular/router';
import { uncoverPage } from './covers';

interface PageForm {
  mayLeave: () => Promise<boolean>;
  reset: () => void;
}

/** The forms in pages. If a page is left, what was entered into its forms is lost. */
@Injectable({ providedIn: 'root' })
export class PageForms {
  private readonly forms = new Set<PageForm>();

  /** Returns a function that removes the form again. */
  add(form: PageForm) {
    this.forms.add(form);
    return () => this.forms.delete(form);
  }

  /** Asks about unsaved changes, and resolves to whether the page may be left. Resets the forms, or they ask again. */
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
