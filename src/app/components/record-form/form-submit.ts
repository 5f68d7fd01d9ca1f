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
import { Unsaved } from '../../services/unsaved';
import { focusFirst } from './focus';
import type { Form, Key } from './form';

/**
 * Saves a form when it is submitted. If something is missing or wrong, the cursor goes there. If the form then shows
 * other fields, as in its next step, the cursor goes into the first of them.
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
  private readonly unsaved = inject(Unsaved);
  readonly appForm = input.required<Form<T>>();
  /** For a form in a page: leaving the page with unsaved changes asks first. Dialogs ask by themselves. */
  readonly guarded = input(false, { transform: booleanAttribute });
  readonly saved = output();
  /** 2 if the last click was the second one of a double click. */
  protected clicks = 0;

  ngOnInit() {
    if (!this.guarded()) return;
    const form = this.appForm();
    const mayLeave = () => {
      // the form may be in a hidden tab: on this event the page shows it, so that the user sees what is asked about
      if (form.unsaved()) this.host.dispatchEvent(new Event('asked', { bubbles: true }));
      return form.mayLeave();
    };
    this.life.onDestroy(this.page.add({ unsaved: () => form.unsaved(), mayLeave, reset: () => form.reset() }));
    this.life.onDestroy(this.unsaved.watch(() => form.unsaved()));
  }

  protected enter() {
    if (this.guarded()) keepFirstAddress(this.router);
  }

  /** Ignores the second click of a double click: if the save was refused at once, it would be sent again. */
  protected press({ submitter }: SubmitEvent) {
    if (!submitter || this.clicks < 2) void this.submit();
  }

  private async submit() {
    const form = this.appForm();
    const asked = () => form.fields().map(({ key }) => key);
    const before = asked();
    // a date that is only half typed is an empty value to the form: the field itself has to be asked
    const isNothing = (name: string) => form.fields().some(({ key }) => key === name && !textOf(form.at(key).value()));
    const half = [...this.host.querySelectorAll('input')].find(
      ({ name, value, validity }) => validity.badInput || (value && isNothing(name)),
    );
    const why = half?.validity.customError ? half.validationMessage : undefined;
    const saved = await form.submit(half?.name as Key<T> | undefined, why);
    if (this.life.destroyed) return; // the save has led to another page
    if (saved) return this.saved.emit();
    if (asked().join() !== before.join()) return this.focusFirst();
    afterNextRender({ read: () => this.showFault() }, { injector: this.injector });
  }

  /** Puts the cursor into the first wrong field. Its message stands below it, and may need some scrolling, too. */
  private showFault() {
    const wrong = this.host.querySelector<HTMLElement>('[aria-invalid=true]');
    wrong?.focus();
    const message = wrong?.getAttribute('aria-describedby')?.split(' ').at(-1);
    if (message) document.getElementById(message)?.scrollIntoView({ block: 'nearest' });
  }

  /**
   * Puts the cursor into the first field, once it is drawn. While the form `opens`, the user may already be typing in
   * another field: then the cursor stays there.
   */
  focusFirst(opens = false) {
    const read = () =>
      (opens && this.host.querySelector(':is(input, select, textarea):focus')) ||
      focusFirst(this.host, this.appForm().isStored());
    afterNextRender({ read }, { injector: this.injector });
  }
}
