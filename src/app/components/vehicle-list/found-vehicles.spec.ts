/*
 * Checks that `foundVehicles` sorts once by a live value and then keeps those places while the
 * fleet reports new values.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { FleetSort } from '../../domain/fleet-list';
import { ALL_VEHICLES } from '../../services/fleet-selection';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { vehicle } from '../../services/testing/vehicle';
import { foundVehicles } from './found-vehicles';

const having = (signals: Record<string, number>) => Object.entries(signals).map(([vin, gps]) => vehicle(vin, { gps }));

test('live data does not change the order of the list, and a new vehicle is not lost', () => {
  const fleet = new FakeFleet();
  fleet.hold(having({ A: 3, B: 1, C: 2 }));
  TestBed.configureTestingModule({ providers: [fleet.provider] });
  const found = TestBed.runInInjectionContext(() =>
    foundVehicles({ status: signal(ALL_VEHICLES), search: signal(''), sort: signal<FleetSort>('gps') }),
  );
  const vins = () => found.all().map(({ vin }) => vin);
  expect(vins()).toEqual(['B', 'C', 'A']);
  // Still three vehicles, so the order is not computed again. B stays first despite its 9, C's
  // empty place is dropped, and D, which has no place yet, comes last despite its 0.
  fleet.hold(having({ A: 3, B: 9, D: 0 }));
  expect(vins()).toEqual(['B', 'A', 'D']);
});
