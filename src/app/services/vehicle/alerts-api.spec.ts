import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { signIn } from '../testing/sign-in';
import { AlertsApi } from './alerts-api';

test('alert types that did not load are asked for again, and those that did are not', () => {
  TestBed.configureTestingModule({ providers: [provideHttpClientTesting()] });
  signIn();
  const http = TestBed.inject(HttpTestingController);
  const types = TestBed.inject(AlertsApi).types();
  const calls = () => http.match(call => call.url.endsWith('/alert/getAlertConfig'));
  const got: unknown[] = [];

  types.subscribe();
  calls()[0].flush('', { status: 500, statusText: '' });
  types.subscribe(lists => got.push(lists));
  calls()[0].flush({ alerts: 'IDLE,STOP' });
  types.subscribe(lists => got.push(lists));
  expect([calls().length, got]).toEqual([0, [{ alerts: 'IDLE,STOP' }, { alerts: 'IDLE,STOP' }]]);
});
