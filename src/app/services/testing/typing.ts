import type { ComponentFixture } from '@angular/core/testing';

/** Fills in a screen's form as somebody does. Each step waits for what follows from it. */
export function typing(fixture: ComponentFixture<unknown>) {
  const page: HTMLElement = fixture.nativeElement;
  const settle = async () => {
    await new Promise(done => setTimeout(done));
    await fixture.whenStable();
  };
  const enter = (field: HTMLInputElement | HTMLSelectElement, text: string) => {
    field.value = text;
    field.dispatchEvent(new Event(field.tagName === 'SELECT' ? 'change' : 'input'));
  };
  const submit = () => {
    page.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
    return settle();
  };
  return {
    settle,
    type: (field: HTMLInputElement | HTMLSelectElement, text: string) => {
      enter(field, text);
      return settle();
    },
    submit,
    /** Sends the form with these texts, in the order of its fields. */
    send: (...texts: string[]) => {
      page.querySelectorAll('input').forEach((input, i) => enter(input, texts[i]));
      return submit();
    },
  };
}
