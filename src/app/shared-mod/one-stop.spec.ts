/*
 * Walks the Tab stop through a three-entry list: focus moves it by way of `reach`, keys by way of
 * `walk`, and leaving the list returns it to the chosen entry.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { OneStop, Stop } from './one-stop';

@Component({
  imports: [OneStop, Stop],
  template: `
    <div appOneStop="list">
      @for (name of ['Alerts', 'Speed', 'Stops']; track name) {
        <button appStop [chosen]="name === chosen()">{{ name }}</button>
      }
    </div>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class List {
  readonly chosen = signal('Speed');
}

it('leads the Tab key to the chosen entry of a list, wherever the arrow keys have been', async () => {
  const fixture = TestBed.createComponent(List);
  const page: HTMLElement = fixture.nativeElement;
  document.body.append(page);
  // Waits first, because `tabIndex` is a host binding that changes only with change detection. An
  // array also shows two stops or none.
  const stop = async () => {
    await fixture.whenStable();
    return [...page.querySelectorAll('button')].filter(({ tabIndex }) => tabIndex === 0).map(each => each.textContent);
  };
  expect(await stop()).toEqual(['Speed']);
  page.querySelectorAll('button')[1].focus();
  // The CDK's key manager reads `keyCode`, and the listener sits on the surrounding `div`, hence
  // `bubbles`.
  const press = (key: string, keyCode: number) =>
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, keyCode, bubbles: true }));
  press('ArrowDown', 40);
  expect(await stop()).toEqual(['Stops']);
  // Type-ahead waits for a pause in typing, so the focus moves later.
  press('a', 65);
  await vi.waitFor(() => expect(document.activeElement!.textContent).toBe('Alerts'));
  (document.activeElement as HTMLElement).blur();
  expect(await stop()).toEqual(['Speed']);
  page.remove();
});
