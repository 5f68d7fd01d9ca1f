/*
 * Drives the switch with a fake `DeviceCommands` whose answer the test gives by hand, to check the
 * tick box and the `answered` event while a command runs, after a refusal and after a change of
 * vehicle.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { DeviceCommands } from '../../services/vehicle/device-commands';
import { VehicleSwitch } from './vehicle-switch';

test('the switch returns to the vehicle’s state if the command is refused, and more taps change nothing', async () => {
  const asked = signal<boolean | null>(null);
  let answer!: (answered: boolean) => void;
  const immobilise = vi.fn((_vehicle: LiveVehicleRecord, on: boolean) => {
    // A command is already running: the second call resolves to false at once, which must not emit
    // `answered`.
    if (asked() !== null) return Promise.resolve(false);
    asked.set(on);
    return new Promise<boolean>(resolve => (answer = resolve));
  });
  // A running command hides the record's state, as `asked` comes first.
  const stands = (_field: string, { lockstatus }: LiveVehicleRecord) => asked() ?? lockstatus === 1;
  TestBed.configureTestingModule({ providers: [{ provide: DeviceCommands, useValue: { immobilise, stands } }] });
  const host = TestBed.createComponent(VehicleSwitch);
  host.componentRef.setInput('vehicle', { vin: 'A', lockstatus: 1 });
  const answered = vi.fn();
  host.componentInstance.answered.subscribe(answered);
  await host.whenStable();
  const box: HTMLInputElement = host.nativeElement.querySelector('input');
  expect(box.checked).toBe(true);

  box.click();
  box.click();
  await host.whenStable();
  // The second tap does reach `immobilise` with true, but the box is turned back to the false that
  // was asked first.
  expect([box.checked, immobilise.mock.calls.map(([, on]) => on)]).toEqual([false, [false, true]]);

  asked.set(null); // the command was refused
  answer(true);
  await host.whenStable();
  // The box follows `lockstatus` 1 again, and `answered` is emitted although the command was
  // refused.
  expect([box.checked, answered.mock.calls.length]).toEqual([true, 1]);

  box.click();
  host.componentRef.setInput('vehicle', { vin: 'B', lockstatus: 0 });
  answer(true); // the answer comes late, when another vehicle is shown
  await host.whenStable();
  expect(answered).toHaveBeenCalledOnce();
});
