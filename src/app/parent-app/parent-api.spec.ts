/*
 * Runs alerts() on one message with the usual fields and one with others. Of the second, only
 * "Late" and "07:10" remain, since 7 is not a string and false is dropped.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AjaxService } from '../services/ajax.service';
import { ParentApi } from './parent-api';

test('the school’s messages are shown whatever their fields are called', async () => {
  const sent = [
    { description: 'No bus', timeStamp: '2026-10-19' },
    { id: 7, alertName: 'Late', time: '07:10', read: false },
  ];
  const ajax = { ajaxGetPerference: () => of(sent) };
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: ajax }] });
  expect(await firstValueFrom(TestBed.inject(ParentApi).alerts())).toEqual([
    { description: 'No bus', timeStamp: '2026-10-19' },
    { description: 'Late, 07:10', timeStamp: '' },
  ]);
});
