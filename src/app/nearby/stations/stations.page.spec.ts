/*
 * Calls the contact method of the page directly and answers its request with five different
 * replies, then compares the address it set and the messages it gave.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { CommonService } from '../../services/common.service';
import { PAGE } from '../../services/session';
import { FakeSocket } from '../../services/testing/fake-socket';
import StationsPage from './stations.page';

test('the call button uses the telephone number of the places service', async () => {
  FakeSocket.install();
  // The page starts a call by setting `href` on `PAGE`. A plain object here lets the test read the
  // value without the browser leaving.
  const phone = { href: '' };
  TestBed.configureTestingModule({
    providers: [
      provideHttpClientTesting(),
      provideIonicAngular(),
      provideRouter([]),
      { provide: PAGE, useValue: phone },
    ],
  });
  const told: string[] = [];
  const common = TestBed.inject(CommonService);
  Object.assign(common, {
    presentLoader: async () => undefined,
    dismissLoader: async () => undefined,
    presentAlert: (_: string, message: string) => told.push(message),
  });
  const page = TestBed.createComponent(StationsPage).componentInstance as unknown as {
    contactSelected(place: { place_id: string }): Promise<void>;
  };
  const http = TestBed.inject(HttpTestingController);
  // In order: a number, a place without one, a refusal as status, a refusal in the field of the
  // number, and a failed request. The last three must all end in the same message.
  for (const reply of [
    { status: 'OK', result: { formatted_phone_number: '011 412 0731' } },
    { status: 'OK', result: {} },
    { status: 'OVER_QUERY_LIMIT' },
    { status: 'OK', result: { formatted_phone_number: 'OVER_QUERY_LIMIT' } },
    null,
  ]) {
    // Not awaited yet, because the promise can only settle once the request below has been
    // answered. The slash in the id must arrive encoded, or it would split the path.
    const called = page.contactSelected({ place_id: 'p/1' });
    http
      .expectOne(({ url }) => url.endsWith('/login/placeid/p%2F1'))
      .flush(reply, reply ? {} : { status: 500, statusText: 'Error' });
    await called;
  }
  // Spaces are removed from the number, and the four later replies leave the address as it is.
  expect(phone.href).toBe('tel:0114120731');
  expect(told).toEqual(['Sorry,Contact is Not Available', ...Array(3).fill('Something went wrong')]);
});
