import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { MENU_FORMAT } from '../../domain/reminders';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { typing } from '../../services/testing/typing';
import { MaintanenceApi } from '../maintanence-api';
import { ReminderForm } from './reminder-form';

test('a save keeps what a colleague has changed since the form was opened', async () => {
  const row = { eventId: 7, type: 'Insurance', subject: '12', content: 'Gulf Union', description: 'old' };
  const opened = { ...row, plateNo: 'KHB 1207', fromDate: '2026-10-01', toDate: '2026-12-01' };
  const saveReminder = vi.fn((..._: unknown[]) => of('update'));
  const api = { list: () => of(['Insurance']), reminders: () => of([{ ...opened, description: 'new' }]), saveReminder };
  TestBed.configureTestingModule({
    providers: [new FakeCommon().provider, new FakeFleet().provider, { provide: MaintanenceApi, useValue: api }],
  });
  const fixture = TestBed.createComponent(ReminderForm);
  fixture.componentRef.setInput('row', opened as unknown as MaintenanceReminderRow);
  fixture.componentRef.setInput('writing', MENU_FORMAT);
  await fixture.whenStable();
  const { submit, type } = typing(fixture);
  const fields = [...fixture.nativeElement.querySelectorAll('input')] as HTMLInputElement[];
  await type(
    fields.find(({ value }) => value === 'Gulf Union')!,
    'Tawuniya',
  );
  await submit();
  expect(saveReminder.mock.lastCall![0]).toMatchObject({ provider: 'Tawuniya', description: 'new' });
});
