/*
 * Checks the shared values together with their copies in the browser's storage. Both outlive a
 * test, so they are emptied before each one.
 */
import { forgetStored, stored, storedPlaces } from './stored';

beforeEach(() => void forgetStored({ theirs: true }));
afterEach(() => void vi.restoreAllMocks());

test('screens share the value of a key, and the browser keeps a copy', () => {
  stored('files').set(['a']);
  stored('files').update(files => [...files, 'b']);
  expect(stored('files')()).toEqual(['a', 'b']);
  expect(localStorage.getItem('files')).toBe('["a","b"]');

  stored('pageSelector').set('0012');
  expect(localStorage.getItem('pageSelector')).toBe('0012');
});

test.each(['undefined', 'null', '', '{"a":'])('a stored %j reads as missing', text => {
  // Each row has a key of its own, because a value reads the storage only when its key is first
  // used.
  localStorage.setItem(`V${text}`, text);
  expect(storedPlaces(`V${text}`)()).toBeNull();
});

test('a full storage keeps no outdated copy, and the value is still shared', () => {
  stored('pageSelector').set('small');
  // Only writing fails. The old copy 'small' can still be removed, which happens before the new
  // one is written.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  stored('pageSelector').set('too large');
  expect(stored('pageSelector')()).toBe('too large');
  expect(localStorage.getItem('pageSelector')).toBeNull();
});

test('the end of a session forgets everything but what lasts, also what nobody has looked at yet', () => {
  stored('pageSelector').set('customer');
  stored('dealerCustomer').set({ userId: 'lasts' });
  // Written past `stored`, so that `forgetStored` has to find these two among the storage's own
  // keys.
  localStorage.setItem('TrackVersionRvk', '2.3.2');
  localStorage.setItem('written by nobody we know', 'x');
  // `corpId` and `userName` are missing in the storage and empty here, which counts as the same
  // owner: local storage may be emptied.
  forgetStored();
  expect([stored('pageSelector')(), stored('dealerCustomer')()]).toEqual(['', { userId: 'lasts' }]);
  expect(localStorage.getItem('TrackVersionRvk')).toBe('2.3.2');
  expect(Object.keys(localStorage)).not.toContain('written by nobody we know');
  expect(sessionStorage.getItem('dealerCustomer')).toContain('lasts');
});
