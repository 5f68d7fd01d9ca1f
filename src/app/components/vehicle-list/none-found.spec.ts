/*
 * Runs `NoneFound` with a fleet of one stopped vehicle while the status "Running" is chosen, so
 * that a plate can exist in the fleet but not under that status.
 */
import { TestBed } from '@angular/core/testing';
import { ALL_VEHICLES, FleetSelection } from '../../services/fleet-selection';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { vehicle } from '../../services/testing/vehicle';
import { NoneFound } from './none-found';

test('a search among running vehicles offers to search the whole fleet', async () => {
  const fleet = new FakeFleet();
  fleet.hold([vehicle('A', { plateNo: 'HSD 6612', status: 'Stop' })]);
  TestBed.configureTestingModule({ providers: [fleet.provider] });
  const selection = TestBed.inject(FleetSelection);
  selection.choose('Running');
  const host = TestBed.createComponent(NoneFound);
  const says = async (search: string) => {
    host.componentRef.setInput('search', search);
    await host.whenStable();
    return host.nativeElement.textContent.trim();
  };
  expect(await says('ABC')).toBe('No vehicle found');
  // The search "hsd6" matches "HSD 6612" despite its case and space. The button's label follows
  // the sentence directly because `textContent` joins them.
  expect(await says('hsd6')).toBe('No running vehicle has this plateSearch all');

  const searched = vi.fn();
  host.componentInstance.all.subscribe(searched);
  host.nativeElement.querySelector('button').click();
  // The button must both reset the status and emit the text exactly once.
  expect([selection.status(), ...searched.mock.calls]).toEqual([ALL_VEHICLES, ['hsd6']]);
});
