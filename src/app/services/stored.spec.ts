import { forgetStored, stored } from './stored';

afterEach(() => {
  vi.restoreAllMocks();
  forgetStored();
});

test('one key is one value, and the browser keeps a copy', () => {
  const here = stored('shared', [] as string[]);
  const there = stored('shared', [] as string[]);
  here.set(['a']);
  there.update(list => [...list, 'b']);
  expect(here()).toEqual(['a', 'b']);
  expect(localStorage.getItem('shared')).toBe('["a","b"]');

  stored('corp', '').set('0012');
  expect(localStorage.getItem('corp')).toBe('0012');
});

test.each(['undefined', 'null', '', '{"a":'])('a stored %j reads as missing', text => {
  localStorage.setItem(`list ${text}`, text);
  expect(stored(`list ${text}`, ['start'])()).toEqual(['start']);
});

test('a full storage keeps no outdated copy, and the value is still shared', () => {
  const value = stored('large', 'old');
  value.set('small');
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  value.set('too large');
  expect(stored('large', 'old')()).toBe('too large');
  expect(localStorage.getItem('large')).toBeNull();
});

test('the end of a session forgets everything but what lasts', () => {
  const mine = stored('mine', 'start');
  const lasting = stored('lasting', '', { place: 'sessionStorage', lasting: true });
  mine.set('customer');
  lasting.set('language');
  localStorage.setItem('written by nobody we know', 'x');
  forgetStored();
  expect([mine(), lasting()]).toEqual(['start', 'language']);
  expect(localStorage.length).toBe(0);
  expect(sessionStorage.getItem('lasting')).toBe('language');
});
