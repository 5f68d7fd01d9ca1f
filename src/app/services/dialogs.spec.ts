/*
 * Opens a dialog through `Dialogs` with plain elements in place of Ionic's, and follows `inert` on
 * the children of `ion-app` while the dialog is open and after it has closed.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { Dialogs } from './dialogs';
import { Overlays } from './overlays';

test('what lies behind a dialog rests until it closes; a question that came over it meanwhile can be answered', async () => {
  const app = document.body.appendChild(document.createElement('ion-app'));
  app.append(document.createElement('main'));
  const question = document.createElement('ion-alert');
  let close = (_answer: object) => {};
  const closed = new Promise<object>(resolve => (close = resolve));
  const dialog = Object.assign(document.createElement('ion-modal'), {
    // Puts the question after the dialog in the document: of main, dialog and question, only what
    // stands before the dialog's index 1 becomes inert.
    present: async () => app.append(question),
    onWillDismiss: () => closed,
    onDidDismiss: () => closed,
  });
  const create = async () => {
    app.append(dialog);
    return dialog;
  };
  const load = async () => ({ dialogs: { create } });
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: Overlays, useValue: { load } }] });

  const resting = () => [...app.children].filter(child => (child as HTMLElement).inert).map(child => child.localName);
  const answer = TestBed.inject(Dialogs).open(async () => ({ default: class {} }));
  // `answer` settles only after the close, so awaiting it here would hang. Polling gives the
  // asynchronous steps inside `open` time to finish.
  await vi.waitFor(() => expect(resting()).toEqual(['main']));
  close({ data: 'saved' });
  expect(await answer).toBe('saved');
  expect(resting()).toEqual([]);
  app.remove();
});
