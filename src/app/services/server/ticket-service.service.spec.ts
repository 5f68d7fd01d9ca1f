/*
 * Checks the help-desk client against Angular's testing backend, where a request waits until the
 * spec flushes a reply or an error status. The toast service is a mock, so a spec can see what the
 * user would be told. The client reads its credential while it is constructed, so setup fills the
 * settings before it injects the client.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { settings } from '../../../environments/settings';
import { CommonService } from '../common.service';
import { LostAnswers } from './lost-answers';
import { TicketServiceService } from './ticket-service.service';

describe('the help-desk client', () => {
  const presentToast = vi.fn();
  let desk: TicketServiceService, server: HttpTestingController;

  beforeEach(() => {
    presentToast.mockClear();
    settings.helpDeskCredential = 'dGVzdA==';
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: CommonService, useValue: { presentToast } },
      ],
    });
    desk = TestBed.inject(TicketServiceService);
    server = TestBed.inject(HttpTestingController);
  });
  // `settings` outlives the testing module, so the credential would otherwise stay for whatever
  // runs next.
  afterEach(() => delete settings.helpDeskCredential);

  it('sends files with its credential and lets the form name its type', () => {
    const answer = vi.fn();
    desk.ticketPostImage('/reply', new FormData()).subscribe(answer);
    const call = server.expectOne('/reply');
    expect(call.request.headers.get('Authorization')).toBe('Basic dGVzdA==');
    // The browser adds the multipart boundary to this header itself; a type set here would lack
    // it.
    expect(call.request.headers.has('Content-Type')).toBe(false);
    call.flush(null);
    expect(answer).toHaveBeenCalledWith({});
  });

  it('shows one toast for a failure, and passes the error on', () => {
    const error = vi.fn();
    desk.ticketGet('/tickets').subscribe({ error });
    server.expectOne('/tickets').flush('', { status: 404, statusText: 'Not Found' });
    const text = 'Something bad happened; please try again later.';
    expect(error).toHaveBeenCalledWith(text);
    expect(presentToast.mock.calls).toEqual([[text, 2000]]);
  });

  it('counts a ticket as sent, perhaps, if the proxy before the help desk gives up', () => {
    // Requests other than GET alone are counted: the same status after `ticketGet` would leave the
    // count at 0.
    desk.ticketPost('/tickets', {}).subscribe({ error: vi.fn() });
    server.expectOne('/tickets').flush('', { status: 504, statusText: 'Gateway Timeout' });
    expect(TestBed.inject(LostAnswers).count).toBe(1);
  });
});
