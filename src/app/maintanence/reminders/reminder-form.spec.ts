/*
 * Tests the reminder form against a fake API, checking what reaches saveReminder after typing and
 * submitting. Each test opens the form with two versions of one reminder: the row that the list
 * showed and the row that the server holds now. Where the two differ, the test shows how the form
 * treats changes made in the meantime.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { MENU_FORMAT } from '../../domain/reminders';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { typing } from '../../services/testing/typing';
import { vehicle } from '../../services/testing/vehicle';
import { MaintanenceApi } from '../maintanence-api';
import { ReminderForm } from './reminder-form';

/**
 * Here the ID number is in the subject and the provider in the content.
 */
const row = { eventId: 7, type: 'Insurance', subject: '12', content: 'Gulf Union', description: 'old' };
const opened = { ...row, plateNo: 'KHB 1207', fromDate: '2026-10-01', toDate: '2026-12-01' };

/**
 * `listed` becomes the form's input, while `stored` is what the API returns when the form reads
 * the reminders again.
 */
async function open(listed: object, stored: object) {
  const saveReminder = vi.fn((..._: unknown[]) => of('update'));
  const api = { list: () => of(['Insurance']), reminders: () => of([stored]), saveReminder };
  const fleet = new FakeFleet();
  // The plate equals the one in `opened`, so the form can find the vehicle V1 for it.
  fleet.hold([vehicle('V1', { plateNo: 'KHB 1207' })]);
  TestBed.configureTestingModule({
    providers: [new FakeCommon().provider, fleet.provider, { provide: MaintanenceApi, useValue: api }],
  });
  const fixture = TestBed.createComponent(ReminderForm);
  fixture.componentRef.setInput('row', listed as MaintenanceReminderRow);
  fixture.componentRef.setInput('writing', MENU_FORMAT);
  await fixture.whenStable();
  // The inputs are collected once, after the form has settled. Any that are created later are not
  // among them.
  const fields = [...fixture.nativeElement.querySelectorAll('input')] as HTMLInputElement[];
  return {
    ...typing(fixture),
    fleet,
    saveReminder,
    // Finds an input by its present text, so a field has to be looked up before its text is
    // changed.
    field: (text: string) => fields.find(({ value }) => value === text)!,
  };
}

test('a save keeps what a colleague has changed since the form was opened', async () => {
  const { field, saveReminder, submit, type } = await open(opened, { ...opened, description: 'new' });
  await type(field('Gulf Union'), 'Tawuniya');
  await submit();
  expect(saveReminder.mock.lastCall![0]).toMatchObject({ provider: 'Tawuniya', description: 'new' });
});

test('a reminder that somebody has given another type is shown before it is saved', async () => {
  // An inspection keeps its parts elsewhere: the subject '12@Gulf Union' holds number and
  // provider, and the content '5000KM' holds the distance, which is expected back as '5000'.
  const inspection = { ...opened, type: 'TUV', subject: '12@Gulf Union', content: '5000KM' };
  const { field, saveReminder, submit, type } = await open(opened, inspection);
  await type(field('Gulf Union'), 'Tawuniya');
  await submit();
  // The first submit sends nothing because the type has changed from Insurance to TUV. The second
  // one saves, still with the provider typed before.
  expect(saveReminder).not.toHaveBeenCalled();
  await submit();
  expect(saveReminder.mock.lastCall![0]).toMatchObject({ kind: 'TUV', provider: 'Tawuniya', kilometres: '5000' });
});

test('another plate does not make it another vehicle', async () => {
  const { field, fleet, saveReminder, submit, type } = await open(opened, { ...opened, plateNo: 'KHB 1' });
  // The plate changes in the fleet only after the form has opened, so V1 was already found by its
  // old plate.
  fleet.amend('V1', { plateNo: 'KHB 1' });
  await type(field('Gulf Union'), 'Tawuniya');
  await submit();
  expect(saveReminder.mock.lastCall![0]).toMatchObject({ vehicle: 'V1' });
});

test('a reminder that ends before it begins is not saved', async () => {
  // The end is one day before the start, 2026-10-01. Both versions are the same, so no change by
  // others can be what stops the save.
  const reminder = { ...opened, toDate: '2026-09-30' };
  const { field, saveReminder, submit, type } = await open(reminder, reminder);
  await type(field('Gulf Union'), 'Tawuniya');
  await submit();
  expect(saveReminder).not.toHaveBeenCalled();
});

test('a service’s ID number can be emptied and filled anew', async () => {
  const service = { ...opened, type: 'Tyre Change' };
  const { field, saveReminder, submit, type } = await open(service, service);
  // The element is kept because field('12') would no longer find it once it is empty.
  const number = field('12');
  await type(number, '');
  // An emptied field has to stay in the page as the same element, or the '13' typed next would go
  // to a detached input.
  expect(number.isConnected).toBe(true);
  await type(number, '13');
  await submit();
  expect(saveReminder.mock.lastCall![0]).toMatchObject({ idNumber: '13' });
});
