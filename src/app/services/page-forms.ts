import { inject, Injectable } from '@angular/core';
import type { ActivatedRouteSnapshot, CanDeactivateFn } from '@angular/router';
import { isSame } from '../domain/same';
import { uncoverPage } from './covers';

interface PageForm {
  unsaved: () => boolean;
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

  unsaved = () => [...this.forms].some(form => form.unsaved());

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

/**
 * Whether the guards run although the page stays: another parameter in its address may show another record, which would
 * replace what was entered.
 */
export const asksAgain = (from: ActivatedRouteSnapshot, to: ActivatedRouteSnapshot) =>
  inject(PageForms).unsaved() && !isSame(from.firstChild?.params, to.firstChild?.params);
