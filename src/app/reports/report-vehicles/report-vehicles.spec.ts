import { TestBed } from '@angular/core/testing';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { ReportVehicles } from './report-vehicles';

test('a report that can be about the whole fleet is so again after "Clear", and its list shows all as ticked', async () => {
  const fleet = new FakeFleet();
  const open = vi.fn();
  TestBed.configureTestingModule({ providers: [fleet.provider, { provide: Dialogs, useValue: { open } }] });
  fleet.hold([{ vin: 'V1' }, { vin: 'V2' }] as LiveVehicleRecord[]);
  const field = TestBed.createComponent(ReportVehicles);
  field.componentRef.setInput('orAll', true);
  field.componentRef.setInput('vin', 'All');
  const pick = async (...picked: string[]) => {
    open.mockResolvedValue(picked);
    await field.whenStable();
    field.nativeElement.querySelector('button').click();
    await field.whenStable();
    return { ticked: open.mock.lastCall![1].chosen, vin: field.componentInstance.vin() };
  };
  expect(await pick('V2')).toEqual({ ticked: ['V1', 'V2'], vin: 'V2' });
  expect(await pick()).toEqual({ ticked: ['V2'], vin: 'All' });
  expect(await pick('V2', 'V1')).toEqual({ ticked: ['V1', 'V2'], vin: 'All' });
});
