/*
 * Checks `SecureStore` through its public methods: the fallback to memory, and the expiry that is
 * stored beside a value.
 */
import { TestBed } from '@angular/core/testing';
import { SecureStore } from './secure-store';

afterEach(() => vi.useRealTimers());

test('a page that can encrypt nothing keeps its secrets in memory only', async () => {
  const store = TestBed.inject(SecureStore);
  await store.set('password', 'pa"ss');
  expect(await store.get('password')).toBe('pa"ss');
  // JSON writes the quote as \", so only the part behind it would be found unchanged.
  expect(JSON.stringify([localStorage, sessionStorage])).not.toContain('ss');
  await store.remove('password');
  expect(await store.get('password')).toBeNull();
});

test('an entry with a lifetime in days is forgotten after it', async () => {
  vi.useFakeTimers();
  const store = TestBed.inject(SecureStore);
  await store.set('rememberMe', 'yes', 365);
  vi.advanceTimersByTime(364 * 86_400_000);
  expect(await store.get('rememberMe')).toBe('yes');
  // Now 366 days have passed, one more than the 365 allowed.
  vi.advanceTimersByTime(2 * 86_400_000);
  expect(await store.get('rememberMe')).toBeNull();
});
