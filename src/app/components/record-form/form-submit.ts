import { afterNextRender, Directive, ElementRef, inject, Injector, input, output } from '@angular/core';
import type { Form } from './form';

/** Saves what is entered into it. What is missing or wrong gets the cursor. */
@Directive({ selector: 'form[appForm]', host: { novalidate: '', '(submit)': '$event.preventDefault(); submit()' } })
export class FormSubmit<T extends object> {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  readonly appForm = input.required<Form<T>>();
  readonly saved = output();

  protected async submit() {
    if (await this.appForm().submit()) return this.saved.emit();
    const read = () => this.host.querySelector<HTMLElement>('[aria-invalid=true]')?.focus();
    afterNextRender({ read }, { injector: this.injector });
  }
}
