/*
 * Signs in three times through one form, and checks which `remember` value each attempt passes on.
 */
import { TestBed } from '@angular/core/testing';
import { FakeCommon } from '../../services/testing/fake-common';
import { typing } from '../../services/testing/typing';
import { LoginForm } from './login-form';

test('a remembered login stays ticked until somebody else signs in', async () => {
  TestBed.configureTestingModule({ providers: [new FakeCommon().provider] });
  const fixture = TestBed.createComponent(LoginForm);
  // The outcome lacks `done`, but these names have no Arabic digits, so each submit calls this
  // only once.
  const signIn = vi.fn(async (..._: unknown[]) => ({}));
  fixture.componentRef.setInput('signIn', signIn);
  fixture.componentRef.setInput('known', { company: 'c', user: 'anna', password: 'secret', checked: true });
  await fixture.whenStable();
  const { type, submit } = typing(fixture);
  const page: HTMLElement = fixture.nativeElement;
  const tick = page.querySelector<HTMLInputElement>('[type=checkbox]')!;
  await submit();
  await type(page.querySelector<HTMLInputElement>('[name=user]')!, 'ben');
  expect(tick.checked).toBe(false);
  await submit();
  tick.click();
  // "benny" differs from the remembered name just as "ben" did. `wasChecked` stays false, so the
  // linked signal keeps the tick set by hand.
  await type(page.querySelector<HTMLInputElement>('[name=user]')!, 'benny');
  await submit();
  expect(signIn.mock.calls.map(([, remember]) => remember)).toEqual([true, false, true]);
});
