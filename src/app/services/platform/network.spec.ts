/*
 * Lets a fake `fetch` decide whether the page's own server answers, then sends network events and
 * reads `online`.
 */
import { TestBed } from '@angular/core/testing';
import { Network } from './network';

test('without a network, a page still reaches the server of its own machine', async () => {
  const near = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response());
  const network = TestBed.inject(Network);
  const cut = async () => {
    dispatchEvent(new Event('offline'));
    // The `offline` listener awaits `fetch` before it sets the state, so the result can be read
    // only a turn later.
    await new Promise(setImmediate);
    return network.online();
  };
  expect(await cut()).toBe(true);
  near.mockRejectedValue(new TypeError('Failed to fetch'));
  expect(await cut()).toBe(false);
  dispatchEvent(new Event('online'));
  expect(network.online()).toBe(true);
});
