/*
 * Checks the list by itself, with typed text and keys, and then the button together with its
 * overlay, where the question is which element has the focus after closing.
 */
import { TestBed } from '@angular/core/testing';
import { PlateCombo } from './plate-combo';
import { PlateList } from './plate-list';

it('finds a vehicle by a part of its plate in either language, and picks it by keyboard', async () => {
  const list = TestBed.createComponent(PlateList);
  list.componentRef.setInput('vehicles', [
    { vin: 'V1', plateNo: 'RSD 4821@,@ر س د 4821' },
    { vin: 'V2', plateNo: 'KHB 1207@,@ك هـ ب 1207' },
    { vin: 'V3', plateNo: 'KHB 1299' },
  ]);
  const picked: string[] = [];
  list.componentInstance.pick.subscribe(vin => picked.push(vin));
  await list.whenStable();
  const field: HTMLInputElement = list.nativeElement.querySelector('input');
  // "hb12" finds V2 and V3, and the arrow moves from the first to the second, so Enter picks V3.
  // The next text puts the row back to the first, which is V2. "none" finds nothing, so Enter adds
  // no third entry.
  for (const [text, ...keys] of [
    ['hb12', 'ArrowDown', 'Enter'],
    ['ك هـ', 'Enter'],
    ['none', 'Enter'],
  ]) {
    field.value = text;
    field.dispatchEvent(new Event('input'));
    for (const key of keys) field.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  }
  expect(picked).toEqual(['V3', 'V2']);
});

it('does not take the focus back from the field that was clicked to close the list', async () => {
  const combo = TestBed.createComponent(PlateCombo);
  const field = document.createElement('input');
  // Both elements must be in the document, or they could not take the focus.
  document.body.append(combo.nativeElement, field);
  combo.componentRef.setInput('vehicles', [{ vin: 'V1', plateNo: 'RSD 4821' }]);
  const button: HTMLElement = combo.nativeElement.querySelector('button');
  // Opens the list, acts, checks that the list is gone and tells what has the focus.
  const after = async (act: () => void) => {
    button.click();
    await combo.whenStable();
    act();
    await combo.whenStable();
    expect(document.querySelector('app-plate-list')).toBeNull();
    return document.activeElement;
  };
  expect(await after(() => document.querySelector<HTMLElement>('[role=option]')!.click())).toBe(button);
  const press = () => {
    field.focus();
    field.click();
  };
  expect(await after(press)).toBe(field);
});
