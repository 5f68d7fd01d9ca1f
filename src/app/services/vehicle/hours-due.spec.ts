/*
 * Drives onHoursDue with a signal and a mock, ticking after each change so that the effect has run
 * before the calls are counted.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { vehicle } from '../testing/vehicle';
import { onHoursDue } from './hours-due';

test('the hours until the maintenance are asked for once they are others, however they have changed', () => {
  const shown = signal(vehicle('A', { preventiveMaintenance: 7290 }));
  const changed = vi.fn();
  TestBed.runInInjectionContext(() => onHoursDue(shown, changed));
  // Divided by 60 and truncated, these give 121, 121, 250, -78 and 121; the first run only records
  // the vehicle.
  const calls = [7290, 7289, 15_000, -4713, 7260].map(preventiveMaintenance => {
    shown.set(vehicle('A', { preventiveMaintenance }));
    TestBed.tick();
    return changed.mock.calls.length;
  });
  expect(calls).toEqual([0, 0, 1, 2, 3]);
  shown.set(vehicle('B', { preventiveMaintenance: 60 })); // another vehicle has hours of its own
  TestBed.tick();
  expect(changed).toHaveBeenCalledTimes(3);
});
