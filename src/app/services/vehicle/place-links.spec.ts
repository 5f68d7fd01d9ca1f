/*
 * Counts the windows that PlaceLinks opens for repeated taps, with the clock under the test's
 * control.
 */
import { TestBed } from '@angular/core/testing';
import { FleetStore } from '../fleet-store';
import { PlaceLinks } from './place-links';

test('three quick taps open one window', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const vehicle = (vin: string) => ({ vin, latitude: 24.5, longitude: 46 + Number(vin) });
  TestBed.configureTestingModule({ providers: [{ provide: FleetStore, useValue: { vehicle } }] });
  const links = TestBed.inject(PlaceLinks);
  for (const vin of ['1', '1', '1', '2']) links.open(vehicle(vin));
  // A gap of exactly 1000 ms is not below the limit, so the address for '2' opens again.
  vi.advanceTimersByTime(1000);
  links.open(vehicle('2'));
  expect(open.mock.calls.map(([address]) => String(address).slice(-7))).toEqual(['24.5,47', '24.5,48', '24.5,48']);
  vi.useRealTimers();
});
