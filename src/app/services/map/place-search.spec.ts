/*
 * Checks which texts PlaceSearch reads as coordinates and which it sends to the geocoder, with
 * Angular's HTTP testing backend and a spy for the toast. `find` subscribes and collects what is
 * emitted; `answer` then takes the one pending request, so it has to come second.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { settings } from '../../../environments/settings';
import { CommonService } from '../common.service';
import { type FoundPlace, PlaceSearch } from './place-search';

const presentToast = vi.fn();
let http: HttpTestingController;

beforeEach(() => {
  settings.geocoder = 'https://places.example.com/search';
  presentToast.mockClear();
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: CommonService, useValue: { presentToast } },
    ],
  });
  http = TestBed.inject(HttpTestingController);
});
afterEach(() => {
  delete settings.geocoder;
  // Fails a test that left a request open, which is how the coordinate cases prove that nobody was
  // asked.
  http.verify();
});

/**
 * Returns a list that may still fill: coordinates are in it at once, a search's result only after
 * the flush.
 */
function find(text: string) {
  const found: (FoundPlace | null)[] = [];
  TestBed.inject(PlaceSearch)
    .find(text)
    .subscribe(place => found.push(place));
  return found;
}

it.each([
  ['24.7, 46.8', { at: { lat: 24.7, lng: 46.8 }, exact: true }],
  ['-33,.5', { at: { lat: -33, lng: 0.5 }, exact: true }],
  ['٢٤٫٧، ٤٦٫٨', { at: { lat: 24.7, lng: 46.8 }, exact: true }],
  ['24.7', null],
  ['24.7,', null],
  [' ', null],
])('asks nobody about %j', (text, place) => expect(find(text)).toEqual([place]));

// Both parts of '95,200' are numbers, but 95 exceeds the highest latitude, 90, so the text is
// searched as a name.
it.each(['10 King Road, Riyadh', '95,200', '24.7,46.8,3'])('takes %j for a name', text => {
  const found = find(text);
  const { request, flush } = answer();
  expect(new URL(request.urlWithParams).searchParams.get('q')).toBe(text);
  expect(request.headers.keys()).toEqual([]);
  flush([{ lat: '24.5', lon: '46.5' }]);
  expect(found).toEqual([{ at: { lat: 24.5, lng: 46.5 }, exact: false }]);
});

it('says if a place was not found, but not if the search has failed', () => {
  const found = find('Nowhere');
  answer().flush([]);
  expect([found, presentToast.mock.calls]).toEqual([[null], [["Can't able to get your location"]]]);
  const failed = find('Riyadh');
  answer().flush('busy', { status: 503, statusText: 'Busy' });
  // Still 1: the 503 gives null without a second toast.
  expect([failed, presentToast.mock.calls.length]).toEqual([[null], 1]);
});

function answer() {
  const call = http.expectOne(() => true);
  return { request: call.request, flush: call.flush.bind(call) };
}
