import {
  afterNextRender,
  booleanAttribute,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  Injector,
  input,
  type OnInit,
  output,
} from '@angular/core';
import { Router } from '@angular/router';
import { textOf } from '../../domain/text';
import { keepFirstAddress } from '../../services/first-address';
import { PageForms } from '../../services/page-forms';
import { focusFirst } from './focus';
import type { Form, Key } from './form';

/**
 * Saves what is entered into it. What is missing or wrong gets the cursor, or the first field if the form goes on with
 * others.
 */
@Directive({
  selector: 'form[appForm]',
  host: {
    novalidate: '',
    '[class.unsaved]': 'appForm().unsaved()',
    '(click)': 'clicks = $event.detail',
    '(focusin)': 'enter()',
    '(submit)': '$event.preventDefault(); press($event)',
  },
})
export class FormSubmit<T extends object> implements OnInit {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly life = inject(DestroyRef);
  private readonly page = inject(PageForms);
  private readonly router = inject(Router);
  readonly appForm = input.required<Form<T>>();
  /** It stands in a page, which asks before it is left. */
  readonly guarded = input(false, { transform: booleanAttribute });
  readonly saved = output();
  /** How many came as fast as those of a double click. */
  protected clicks = 0;

  ngOnInit() {
    if (!this.guarded()) return;
    const form = this.appForm();
    const mayLeave = () => {
      // who is asked about a form sees it: its tab may be out of sight
      if (form.unsaved()) this.host.dispatchEvent(new Event('asked', { bubbles: true }));
      return form.mayLeave();
    };
    this.life.onDestroy(this.page.add({ mayLeave, reset: () => form.reset() }));
  }

  protected enter() {
    if (this.guarded()) keepFirstAddress(this.router);
  }

  /** The second click of a double click was not meant to try again what the first was refused. */
  protected press({ submitter }: SubmitEvent) {
    if (!submitter || this.clicks < 2) void this.submit();
  }

  private async submit() {
    const form = this.appForm();
    const asked = () => form.fields().map(({ key }) => key);
    const before = asked();
    // half a time or date is nothing to the form, though its field shows it
    const isNothing = (name: string) => form.fields().some(({ key }) => key === name && !textOf(form.at(key).value()));
    const half = [...this.host.querySelectorAll('input')].find(
      ({ name, value, validity }) => validity.badInput || (value && isNothing(name)),
    );
    const saved = await form.submit(half?.name as Key<T> | undefined);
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
