/*
 * Drives the vehicle field through its rendered buttons, with a small fleet and a mocked dialog in
 * place of the sheets. The helper sets what the dialog will answer, clicks a button, and returns
 * both the choice that the dialog was given and the value that the field holds afterwards. The
 * steps of a test build on one another, as the field keeps its groups and vehicles between picks.
 */
import { TestBed } from '@angular/core/testing';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { AppPlatform } from '../../services/platform/platform';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { ReportVehicles } from './report-vehicles';

/** The field of a report that can be about the whole fleet. `pick` chooses in the list that a button opens. */
function setUp(phone: boolean) {
  const fleet = new FakeFleet();
  const open = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      fleet.provider,
      { provide: AppPlatform, useValue: { phone } },
      { provide: Dialogs, useValue: { open } },
    ],
  });
  // North and South make three of four vehicles, so both together stay a list. Without V4 they
  // would be the whole fleet and turn into "All".
  fleet.hold([
    { vin: 'V1', group: 'North' },
    { vin: 'V2', group: 'North' },
    { vin: 'V3', group: 'South' },
    { vin: 'V4', group: 'East' },
  ] as LiveVehicleRecord[]);
  const field = TestBed.createComponent(ReportVehicles);
  field.componentRef.setInput('orAll', true);
  field.componentRef.setInput('vin', 'All');
  return async (button: number, ...picked: string[]) => {
    open.mockResolvedValue(picked);
    await field.whenStable();
    field.nativeElement.querySelectorAll('button')[button].click();
    await field.whenStable();
    return { ticked: open.mock.lastCall![1].chosen, vin: field.componentInstance.vin() };
  };
}

test('a report about the whole fleet begins with nothing ticked, and is about all again after "Clear"', async () => {
  const pick = setUp(false);
  expect(await pick(0, 'V2')).toEqual({ ticked: [], vin: 'V2' });
  expect(await pick(0)).toEqual({ ticked: ['V2'], vin: 'All' });
  expect(await pick(0, 'V2', 'V1', 'V3', 'V4')).toEqual({ ticked: [], vin: 'All' });
});

// V2 survives the change to North alone, as its group is still chosen. With V2 unticked, the field
// falls back to V1 and V2.
test('on a phone, it is about all vehicles of the chosen groups until single ones are chosen', async () => {
  const pick = setUp(true);
  const groups = 0;
  const vehicles = 1;
  expect((await pick(groups, 'North')).vin).toEqual(['V1', 'V2']);
  expect((await pick(groups, 'North', 'South')).vin).toEqual(['V1', 'V2', 'V3']);
  expect((await pick(groups, 'South')).vin).toEqual(['V3']);
  expect((await pick(groups, 'North', 'South')).vin).toEqual(['V1', 'V2', 'V3']);
  expect(await pick(vehicles, 'V2')).toEqual({ ticked: [], vin: ['V2'] });
  expect((await pick(groups, 'North')).vin).toEqual(['V2']);
  expect(await pick(vehicles)).toEqual({ ticked: ['V2'], vin: ['V1', 'V2'] });
  expect((await pick(groups)).vin).toBe('All');
});
