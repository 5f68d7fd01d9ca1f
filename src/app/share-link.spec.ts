import { readLink } from './share-link';

const rest = 'CRL1/2026-10-20T08:00:00#2026-10-20T09:30:00/RIR/centralregion/token';
const link = {
  vin: 'CRL1',
  period: '2026-10-20T08:00:00#2026-10-20T09:30:00',
  company: 'centralregion',
  token: 'token',
  color: '',
};
const blanks = { ...link, period: link.period.replaceAll('T', '%20') };

test.each([
  ['a link', `https://site/#/trackhistory/${rest}`, link],
  ['a coloured leg', `https://site/#/trackhistory/${rest}/red`, { ...link, color: 'red' }],
  ['a link made on a longer address', `https://site/app/#/tabs/gridview/All/${rest}`, link],
  ['a period with blanks', `https://site/#/trackhistory/${rest.replaceAll('T', '%20')}`, blanks],
  ['a link without a token', `https://site/#/trackhistory/${rest.slice(0, -6)}`, null],
  ['anything else', 'Error', null],
])('%s', (_, fullURL, read) => expect(readLink(fullURL)).toEqual(read));
