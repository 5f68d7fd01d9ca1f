import { afterNextRender, DestroyRef, Directive, ElementRef, inject, Injector, input, output } from '@angular/core';
import { focusFirst } from './focus';
import type { Form } from './form';

/**
 * Saves what is entered into it. What is missing or wrong gets the cursor, or the first field if the form goes on with
 * others.
 */
@Directive({
  selector: 'form[appForm]',
  host: {
    novalidate: '',
    '[class.unsaved]': 'appForm().unsaved()',
    '(submit)': '$event.preventDefault(); submit()',
  },
})
export class FormSubmit<T extends object> {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly life = inject(DestroyRef);
  readonly appForm = input.required<Form<T>>();
  readonly saved = output();

  protected async submit() {
    const form = this.appForm();
    const asked = () => form.fields().map(({ key }) => key);
    const before = asked();
    const saved = await form.submit();
    if (this.life.destroyed) return; // the save has led to another page
    if (saved) return this.saved.emit();
    if (asked().join() !== before.join()) return this.focusFirst();
    const read = () => this.host.querySelector<HTMLElement>('[aria-invalid=true]')?.focus();
    afterNextRender({ read }, { injector: this.injector });
  }

  /**
   * Puts the cursor into the first empty field, as soon as it is there. A form that only now `opens` leaves it to whoever
   * has begun to type: their text would go on in another field.
   */
  focusFirst(opens = false) {
    const read = () =>
      (opens && this.host.querySelector(':is(input, select, textarea):focus')) || focusFirst(this.host);
    afterNextRender({ read }, { injector: this.injector });
  }
}
