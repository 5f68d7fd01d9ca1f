/*
 * Follows one road tile through its retries on fake time; every decode fails, so the calls of
 * `decode` count the tries.
 */
import { settings } from '../../../../environments/settings';
import { roads } from './backdrop';

it('loads a tile again that did not load: after a while, and when the phone is back online', async () => {
  vi.useFakeTimers();
  settings.tiles = { road: '/{z}/{x}/{y}' };
  const decode = vi.fn(() => Promise.reject(new Error('no network')));
  HTMLImageElement.prototype.decode = decode; // jsdom has none
  const closed = new AbortController();
  roads(closed.signal).getSource()!.getTile(3, 1, 1, 1, undefined!)!.load();
  const triesAfter = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    return decode.mock.calls.length;
  };
  // Pauses of 2, 4, 8 and 16 seconds put the tries at about 0, 2, 6, 14 and 30 seconds; then they
  // stop.
  expect([await triesAfter(1), await triesAfter(6), await triesAfter(60)]).toEqual([1, 3, 5]);
  dispatchEvent(new Event('online'));
  expect(await triesAfter(1)).toBe(6);
  // A retry is still waiting here, and must not load once the signal is aborted.
  closed.abort();
  dispatchEvent(new Event('online'));
  expect(await triesAfter(60)).toBe(6);
  vi.useRealTimers();
});
