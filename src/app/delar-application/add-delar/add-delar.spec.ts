/*
 * Checks the rules for a new dealer's entries and the request made from them, starting from one
 * valid sample.
 */
import { type DealerEntries, dealerFaults, dealerRequest, NEW_DEALER } from './dealer-entries';

/**
 * Valid as it stands, so a case can fail only through what it changes. The blanks around name and
 * password have to be gone in the request.
 */
const gulf: DealerEntries = {
  ...NEW_DEALER,
  dealerName: ' Gulf GPS ',
  delaarID: 'gulfgps',
  password: ' secret ',
  address: 'Pier 4',
  country: 'India',
};
/**
 * Lists the fields with a fault in the order of `dealerFaults`, which is why the last case expects
 * "country" before "dealerName".
 */
const told = (entries: Partial<DealerEntries>) =>
  Object.entries(dealerFaults({ ...gulf, ...entries })).flatMap(([field, fault]) => (fault ? field : []));

test.each<[string, Partial<DealerEntries>, string[]]>([
  ['all is there', {}, []],
  ['an id of 15 characters', { delaarID: 'a'.repeat(15) }, []],
  ['an id of 16 characters', { delaarID: 'a'.repeat(16) }, ['delaarID']],
  ['an id with a blank at its end', { delaarID: 'gulf ' }, ['delaarID']],
  ['a password of six blanks', { password: '      ' }, ['password']],
  ['a name of blanks, and no country', { dealerName: '   ', country: '' }, ['country', 'dealerName']],
])('the fields that are wrong are named: %s', (_, entries, faults) => expect(told(entries)).toEqual(faults));

test('the dealer’s name is sent as the id, and the time zone only for countries that have one here', () => {
  const request = {
    companyId: 'gulfgps',
    password: 'secret',
    delaarId: 'Gulf GPS',
    Address: 'Pier 4',
    createBy: '21',
  };
  expect(dealerRequest(gulf, { India: 'IN' }, '21')).toEqual({
    ...request,
    countryCode: 'IN',
    region: 'Asia/Kolkata',
  });
  // Malaysia has neither a code in this table nor a time zone, so both keys are left out.
  expect(dealerRequest({ ...gulf, country: 'Malaysia' }, { India: 'IN' }, '21')).toEqual(request);
});
