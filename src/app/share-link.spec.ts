/*
 * Checks how `readLink` takes a long link apart, and that `ShareLink.open` goes to the wrong-link
 * page when the vehicle is refused. The links are built from `rest` and the expected results from
 * `link`, so a change to one needs the same change in the other.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { of } from 'rxjs';
import { readLink, ShareLink } from './share-link';
import { ShareLinkApi } from './share-link-api';

const rest = 'CRL1/2026-10-20T08:00:00#2026-10-20T09:30:00/RIR/centralregion/token';
const link = {
  vin: 'CRL1',
  period: '2026-10-20T08:00:00#2026-10-20T09:30:00',
  company: 'centralregion',
  token: 'token',
  color: '',
};
const blanks = { ...link, period: link.period.replaceAll('T', '%20') };

// The parts are counted from the period, so what stands before the vehicle does not matter.
// `slice(0, -6)` cuts off "/token", which leaves `token` undefined.
test.each([
  ['a link', `https://site/#/trackhistory/${rest}`, link],
  ['a coloured leg', `https://site/#/trackhistory/${rest}/red`, { ...link, color: 'red' }],
  ['a link made on a longer address', `https://site/app/#/tabs/gridview/All/${rest}`, link],
  ['a period with blanks', `https://site/#/trackhistory/${rest.replaceAll('T', '%20')}`, blanks],
  ['a link without a token', `https://site/#/trackhistory/${rest.slice(0, -6)}`, null],
  ['anything else', 'Error', null],
])('%s', (_, fullURL, read) => expect(readLink(fullURL)).toEqual(read));

test('a link to a deleted vehicle counts as a wrong one', async () => {
  // The link itself can be read here, so only the answer for the vehicle can lead to the refusal.
  const api = { full: () => of({ fullURL: `https://site/#/trackhistory/${rest}` }), vehicle: () => of('refused') };
  TestBed.configureTestingModule({ providers: [{ provide: ShareLinkApi, useValue: api }] });
  const opened = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
  await TestBed.inject(ShareLink).open('id');
  expect(opened.mock.calls.map(([address]) => address)).toEqual(['/wrong-link']);
  await import('./services/map/openlayer-map.service'); // it is still loading: the next test file would find half of it
});
