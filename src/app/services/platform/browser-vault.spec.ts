import { browserVault } from './browser-vault';

test('a browser whose database gives no answer is given up, once for all who ask', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('isSecureContext', true);
  vi.stubGlobal('indexedDB', { open: () => ({}) });
  const first = expect(browserVault.get('password')).rejects.toThrow('silent');
  await vi.advanceTimersByTimeAsync(3000);
  await first;
  await expect(browserVault.remove('password')).rejects.toThrow('silent');
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
