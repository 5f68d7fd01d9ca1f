import { computed, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Fleet } from '../../domain/fleet';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { ALL, FleetSelection } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';
import { NoneFound } from './none-found';

test('who looks for a stopped vehicle among the running ones is led to it', async () => {
  const { list, statusCount } = Fleet.of({
    liveDatas: { A: { vin: 'A', plateNo: 'HSD 6612', status: 'Stop' } as LiveVehicleRecord },
  });
  const store = { list: signal(list), counts: signal(statusCount), state: computed(() => 'ready' as const) };
  TestBed.configureTestingModule({ providers: [{ provide: FleetStore, useValue: store }] });
  const selection = TestBed.inject(FleetSelection);
  selection.choose('Running');
  const host = TestBed.createComponent(NoneFound);
  const says = async (search: string) => {
    host.componentRef.setInput('search', search);
    await host.whenStable();
    return host.nativeElement.textContent.trim();
  };
  expect(await says('ABC')).toBe('No vehicle found');
  expect(await says('hsd6')).toBe('No running vehicle has this plateSearch all');

  const searched = vi.fn();
  host.componentInstance.all.subscribe(searched);
  host.nativeElement.querySelector('button').click();
  expect([selection.status(), ...searched.mock.calls]).toEqual([ALL, ['hsd6']]);
});
