import { computed, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Fleet } from '../../domain/fleet';
import type { Sort } from '../../domain/fleet-list';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { ALL } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';
import { foundVehicles } from './found-vehicles';

const fleetOf = (signals: Record<string, number>) =>
  Fleet.of({
    liveDatas: Object.fromEntries(
      Object.entries(signals).map(([vin, gps]) => [vin, { vin, gps } as unknown as LiveVehicleRecord]),
    ),
  });

test('an order lasts while the data lives, and loses no vehicle that comes in place of another', () => {
  const fleet = signal(fleetOf({ A: 3, B: 1, C: 2 }));
  const store: Partial<FleetStore> = {
    list: computed(() => fleet().list),
    counts: computed(() => fleet().statusCount),
    vehicle: vin => fleet().vehicle(vin),
  };
  TestBed.configureTestingModule({ providers: [{ provide: FleetStore, useValue: store }] });
  const found = TestBed.runInInjectionContext(() =>
    foundVehicles({ status: signal(ALL), search: signal(''), sort: signal<Sort>('gps') }),
  );
  const vins = () => found().map(({ vin }) => vin);
  expect(vins()).toEqual(['B', 'C', 'A']);
  fleet.set(fleetOf({ A: 3, B: 9, D: 0 }));
  expect(vins()).toEqual(['B', 'A', 'D']);
});
