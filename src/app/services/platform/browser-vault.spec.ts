/*
 * Checks that removing an entry rejects after 3000 ms when the database request never fires an
 * event.
 */
import { browserVault } from './browser-vault';

test('nobody waits long for a database that gives no answer', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('isSecureContext', true);
  vi.stubGlobal('indexedDB', { open: () => ({}) });
  // Attached before the clock moves, so that the rejection finds a handler.
  const removed = expect(browserVault.remove('password')).rejects.toThrow('silent');
  await vi.advanceTimersByTimeAsync(3000);
  await removed;
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
