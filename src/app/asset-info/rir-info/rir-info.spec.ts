/*
 * Checks that the card shows only data of its current vehicle, even when answers arrive out of
 * turn. The fake service hands out a Subject for each request, so the test decides when a reply
 * comes, and the texts of the `dd` cells are compared.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { VehicleDetails } from '../../services/vehicle/vehicle-details';
import { RirInfoComponent } from './rir-info.component';

test('dates of inspections belong to the vehicle that is shown', async () => {
  const answers: Record<string, Subject<unknown>> = {};
  const vehicle = (vin: string) => (answers[vin] = new Subject());
  TestBed.configureTestingModule({ providers: [{ provide: VehicleDetails, useValue: { of: vehicle } }] });
  const panel = TestBed.createComponent(RirInfoComponent);
  const shown = async (vin: string, reply?: unknown, of = vin) => {
    panel.componentRef.setInput('gridView', vin);
    await panel.whenStable();
    // Leaving out `reply` sends nothing, while `null` is delivered as an answer, as for C below.
    if (reply !== undefined) answers[of].next(reply);
    await panel.whenStable();
    return [...panel.nativeElement.querySelectorAll('dd')].map(cell => cell.textContent.trim());
  };

  expect(await shown('A', { Group: 'North', 'TUV-ExpriyDate': '2027-01-01', 'AVP-ExpriyDate': '2027-02-02' })).toEqual([
    'North',
    '2027-01-01',
    '2027-02-02',
  ]);
  expect(await shown('B')).toEqual([]);
  // A's answer arrives while B is on screen and must not show up there.
  expect(await shown('B', { Group: 'late' }, 'A')).toEqual([]);
  expect(await shown('B', { 'TUV-ExpriyDate': '2028-01-01', 'AVP-ExpriyDate': '---' })).toEqual(['2028-01-01']);
  expect(await shown('C', null)).toEqual([]);
});
