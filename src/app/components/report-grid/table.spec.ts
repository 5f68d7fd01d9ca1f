/*
 * Checks the report table from the outside, by clicking in the rendered page, and the wording of
 * alert cells through the column definition alone.
 */
import { TestBed } from '@angular/core/testing';
import { cellOf } from '../../shared-mod/data-grid/columns';
import { columnOf } from './columns';
import { TableComponent } from './table.component';

test('a clicked row shows its place, also when it is clicked again, but not when a filter hides it', async () => {
  const rows = ['KHB 1207', 'RSD 4821'].map(plateNo => ({ plateNo }));
  const fixture = TestBed.createComponent(TableComponent);
  fixture.componentRef.setInput('reportTitle', 'HiringCompany');
  fixture.componentRef.setInput('result', { rows });
  const places = vi.fn();
  fixture.componentInstance.picked.subscribe(places);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const press = async (element: HTMLElement) => {
    element.click();
    await fixture.whenStable();
    return places.mock.calls.length;
  };
  const row = page.querySelector<HTMLElement>('tbody tr')!;
  // The second click lets the row go in the table, yet its place is emitted again: one call, then
  // two.
  expect([await press(row), await press(row)]).toEqual([1, 2]);

  await press(page.querySelector('th button')!);
  const filter = document.querySelector('app-column-filter')!;
  // Only "RSD 4821" matches, so the chosen row "KHB 1207" is hidden. That empties the choice
  // without an emit, and the count stays at 2.
  filter.querySelector('input')!.value = 'RSD';
  expect(await press(filter.querySelector('[type=submit]')!)).toBe(2);
  expect(page.querySelectorAll('tbody tr, tr.is-here')).toHaveLength(1);
  expect(page.querySelector('tr.is-here')).toBeNull();
});

test('an alert about a zone tells the zone’s own name, all others a word that is translated', () => {
  // The translator given here answers everything with one Arabic word, so "Home" can only come out
  // untranslated.
  const told = (alertTypes: string) =>
    cellOf({ alertTypes, additionalInfo: 'Home' }, columnOf(['Additional info', 'additionalInfo']), () => 'الرئيسية');
  expect(['GEOFENCE IN', 'ENGINESTATUS'].map(told)).toEqual(['Home', 'الرئيسية']);
});
