/*
 * Runs HelpDesk against a fake HTTP server. Each test starts a call, then answers the requests in
 * the order in which HelpDesk makes them, since the next page is only asked for after a full one
 * has come. After each test, the server checks that no request is left over.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { CommonService } from '../services/common.service';
import { stored } from '../services/stored';
import { HelpDesk } from './help-desk';

/**
 * Makes rows with consecutive ids: page(30, 31) has the ids 31 to 60. A length of 30 counts as a
 * full page and leads to another request.
 */
const page = (length: number, from = 1) =>
  Array.from({ length }, (_, i) => ({ id: from + i, name: `other${from + i}` }));

describe('the help desk', () => {
  let desk: HelpDesk;
  let server: HttpTestingController;
  const answer = (path: string, reply: object) => server.expectOne(`/desk/api/v2${path}`).flush(reply);

  beforeEach(() => {
    // Has to be set before HelpDesk is created, which reads it once for its field "there".
    serverUrl.ticketUrl = '/desk';
    stored('corpId').set('centralregion');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: CommonService, useValue: { presentToast: vi.fn() } },
      ],
    });
    desk = TestBed.inject(HelpDesk);
    server = TestBed.inject(HttpTestingController);
  });
  afterEach(() => server.verify());

  it('finds the company’s contact on every page of the list, in any spelling', async () => {
    const found = firstValueFrom(desk.contact());
    answer('/contacts', page(30));
    answer('/contacts?page=2', page(30, 31));
    // With 3 + 1 + 26 rows this page is full too. The search ends at the match, so no fourth page
    // is requested.
    answer('/contacts?page=3', [...page(3, 61), { id: 99, name: 'CentralRegion' }, ...page(26, 64)]);
    expect(await found).toBe(99);
    expect(stored('requesterId')()).toBe(99);
  });

  it('reads all pages before it says that a company has no contact', async () => {
    const found = firstValueFrom(desk.contact());
    answer('/contacts', page(30));
    // An empty page is not full, so the paging ends, and the search falls back to null.
    answer('/contacts?page=2', []);
    expect(await found).toBeNull();
  });

  it('reads a conversation to its end, page after page', async () => {
    const entries = lastValueFrom(desk.conversation('7'));
    answer('/tickets/7/conversations', page(30));
    answer('/tickets/7/conversations?page=2', page(5, 31));
    expect((await entries).map(({ id }) => id)).toEqual(Array.from({ length: 35 }, (_, i) => i + 1));
  });

  it('sends text and files together, and trusts only an answer about this ticket', async () => {
    const file = new File(['x'], 'device.png');
    const sent = firstValueFrom(desk.reply('7', 'RPM < 5\n& idle', [file, file]));
    const call = server.expectOne('/desk/api/v2/tickets/7/reply');
    const form = call.request.body as FormData;
    expect([form.getAll('attachments[]').length, form.get('body')]).toEqual([2, 'RPM &lt; 5<br>&amp; idle']);
    // The request itself succeeds, but ticket 8 is not ticket 7, so the result is "refused" and
    // not "done".
    call.flush({ ticket_id: 8 });
    expect(await sent).toBe('refused');
  });
});
